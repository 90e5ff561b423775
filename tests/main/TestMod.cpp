#include "main/TestMod.h"
#include "support/ProjectFolder.h"

#include <fstream>

// Each file of the guide is a line with only its name in backticks, and then a block of code.
ModFiles FilesOfTheGuide() {
    std::ifstream page(ProjectFolder() + "/docs/modding.md");
    ModFiles files;
    for (std::string line; std::getline(page, line);) {
        if (!line.starts_with('`') || line.find_first_of("` ", 1) != line.size() - 1) continue;
        auto& text = files[line.substr(1, line.size() - 2)];
        std::getline(page, line);
        while (std::getline(page, line) && line != "```") text += line + "\n";
    }
    return files;
}
