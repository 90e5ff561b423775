#pragma once

#include <filesystem>
#include <random>

// A folder of its own for one test, gone with it.
struct TemporaryFolder {
    TemporaryFolder() { std::filesystem::create_directories(Path); }
    ~TemporaryFolder() { std::filesystem::remove_all(Path); }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::filesystem::path Path =
        std::filesystem::temp_directory_path() / ("meridian-" + std::to_string(std::random_device()()));
};
