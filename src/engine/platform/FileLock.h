#pragma once

#include <filesystem>

namespace Engine {

// Lets one program at a time use what belongs to a file. The device takes the lock back when the program ends, whatever
// ends it.
class FileLock {
public:
    FileLock() = default;
    FileLock(const FileLock&) = delete;
    ~FileLock();

    // False while another program has the lock. Where the device can't lock this file, nobody is kept out.
    bool TryTake(const std::filesystem::path& file);

private:
    int _file = -1;
};

} // namespace Engine
