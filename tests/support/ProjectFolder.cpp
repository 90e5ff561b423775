#include "support/ProjectFolder.h"

const std::string& ProjectFolder() {
    static const std::string folder = PROJECT_FOLDER;
    return folder;
}
