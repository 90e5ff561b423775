#pragma once

#include <string>

// Where the project lies on this machine. Only one file is compiled with the path, so the compiler cache serves the
// others in every copy of the project.
const std::string& ProjectFolder();
