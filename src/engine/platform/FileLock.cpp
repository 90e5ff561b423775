#include "engine/platform/FileLock.h"

#include <cerrno>

#ifdef _WIN32
#include <fcntl.h>
#include <io.h>
#include <share.h>
#include <sys/stat.h>
#else
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#endif

namespace Engine {

#ifdef _WIN32

bool FileLock::TryTake(const std::filesystem::path& file) {
    const int flags = _O_CREAT | _O_RDWR | _O_NOINHERIT;
    return _wsopen_s(&_file, file.c_str(), flags, _SH_DENYRW, _S_IREAD | _S_IWRITE) != EACCES;
}

FileLock::~FileLock() {
    if (_file >= 0) _close(_file);
}

#else

// Programs that the game starts, such as a browser, must not inherit the lock.
bool FileLock::TryTake(const std::filesystem::path& file) {
    _file = open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    return _file < 0 || flock(_file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

FileLock::~FileLock() {
    if (_file >= 0) close(_file);
}

#endif

} // namespace Engine
