#pragma once

#include "database/sources/Source.h"

namespace GameDatabase {

class Registry;

// Brings the records of a mod for versions 1.0 to 1.6 up to date as it loads; its files stay as they are.
// `modifications` is where the component modifications lie that take the place of those before 1.4.
void Upgrade(const Source& source, const std::filesystem::path& modifications, Registry& result);

} // namespace GameDatabase
