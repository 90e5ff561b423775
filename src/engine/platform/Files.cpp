#include "engine/platform/Files.h"

#include "common/text/Unicode.h"

#include <SDL.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <fstream>
#include <memory>
#include <stdexcept>
#include <system_error>

#ifdef _WIN32
#include <io.h>
#else
#include <fcntl.h>
#include <unistd.h>
#endif

namespace Engine {
namespace {

[[noreturn]] void Fail(const char* what, const std::filesystem::path& path) {
    throw std::filesystem::filesystem_error(what, path, std::error_code(errno, std::generic_category()));
}

bool Flush(std::FILE* file) {
    if (std::fflush(file) != 0) return false;
#ifdef _WIN32
    return _commit(_fileno(file)) == 0;
#else
    return fsync(fileno(file)) == 0 || errno == EINVAL; // some file systems can't, and keep it all the same
#endif
}

// So that the rename itself survives a power cut.
void FlushFolder([[maybe_unused]] const std::filesystem::path& folder) {
#ifndef _WIN32
    const int handle = open(folder.c_str(), O_RDONLY);
    if (handle < 0) return;
    fsync(handle);
    close(handle);
#endif
}

void AppendFiles(const std::filesystem::path& folder, std::vector<std::filesystem::path>& files) {
    std::vector<std::filesystem::path> own, folders;
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(folder, error)) {
        if (!entry.is_directory(error))
            own.push_back(entry.path());
        else if (!entry.is_symlink(error)) // a link may lead anywhere, also in a circle
            folders.push_back(entry.path());
    }
    std::ranges::sort(own);
    std::ranges::sort(folders);
    files.insert(files.end(), own.begin(), own.end());
    for (const auto& next : folders) AppendFiles(next, files);
}

template <class Text> std::optional<Text> Read(const std::filesystem::path& path) {
    std::error_code error;
    if (!std::filesystem::is_regular_file(path, error)) return std::nullopt;
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return std::nullopt;
    Text bytes;
    bytes.resize(static_cast<std::size_t>(file.tellg()));
    file.seekg(0).read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    return file ? std::optional(std::move(bytes)) : std::nullopt;
}

} // namespace

std::optional<std::string> ReadFile(const std::filesystem::path& path) {
    return Read<std::string>(path);
}

std::optional<Common::Bytes> ReadBytes(const std::filesystem::path& path) {
    return Read<Common::Bytes>(path);
}

void WriteFile(const std::filesystem::path& path, std::string_view bytes) {
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
    auto beside = path;
    beside += ".tmp";
    if (std::filesystem::is_symlink(beside)) std::filesystem::remove(beside); // it would be written through
    {
        const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(beside.string().c_str(), "wb"),
                                                                   std::fclose);
        if (!file) Fail("Can't create", beside);
        const bool isWritten = bytes.empty() || std::fwrite(bytes.data(), bytes.size(), 1, file.get()) == 1;
        if (!isWritten || !Flush(file.get())) {
            const int cause = errno;
            std::remove(beside.string().c_str()); // On a full disk the rest would be in the way.
            errno = cause;
            Fail("Can't write", beside);
        }
    }
    std::filesystem::rename(beside, path);
    FlushFolder(path.has_parent_path() ? path.parent_path() : std::filesystem::path("."));
}

void WriteFile(const std::filesystem::path& path, const Common::Bytes& bytes) {
    WriteFile(path, std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()));
}

std::vector<std::filesystem::path> ListFiles(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> files;
    AppendFiles(folder, files);
    return files;
}

Assets::Assets(std::filesystem::path folder) : _folder(std::move(folder)) {
    for (const auto& file : ListFiles(_folder)) {
        auto name = file.lexically_relative(_folder);
        _files.emplace(Common::ToUpperCase(name.replace_extension().generic_string()), file);
    }
}

std::filesystem::path Assets::FindFolder(std::string_view programName) {
    const std::unique_ptr<char, void (*)(void*)> base(SDL_GetBasePath(), SDL_free);
    const auto start = base ? std::filesystem::path(base.get()) : std::filesystem::current_path();
    for (auto folder = start; folder.has_relative_path(); folder = folder.parent_path())
        for (const auto& assets : {folder / "assets", folder / "share" / programName})
            if (std::filesystem::is_directory(assets / "Layouts")) return assets; // not some other program's
    throw std::runtime_error("The game's files are missing. Keep the folder \"assets\" beside the program in " +
                             start.string() + ", or install the game again.");
}

std::optional<std::filesystem::path> Assets::Find(std::string_view name) const {
    const auto found = _files.find(Common::ToUpperCase(name));
    if (found == _files.end()) return std::nullopt;
    return found->second;
}

std::optional<std::string> Assets::Read(std::string_view name) const {
    const auto path = Find(name);
    return path ? ReadFile(*path) : std::nullopt;
}

std::vector<std::filesystem::path> Assets::List(std::string_view folder) const {
    const auto prefix = Common::ToUpperCase(folder) + "/";
    std::vector<std::filesystem::path> files;
    for (const auto& [name, path] : _files)
        if (name.starts_with(prefix)) files.push_back(path);
    // A folder's own files first, as in every listing.
    std::ranges::sort(files, {},
                      [](const std::filesystem::path& path) { return std::pair(path.parent_path(), path.filename()); });
    return files;
}

std::optional<std::filesystem::path> UserFolder(const char* programName) {
    const std::unique_ptr<char, void (*)(void*)> folder(SDL_GetPrefPath("", programName), SDL_free);
    return folder ? std::optional<std::filesystem::path>(folder.get()) : std::nullopt;
}

} // namespace Engine
