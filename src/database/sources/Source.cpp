#include "database/sources/Source.h"

#include "common/text/Unicode.h"
#include "database/Types.h"
#include "engine/platform/Files.h"
#include "services/saves/SaveStorage.h"

namespace GameDatabase {

bool NameOrder::operator()(const std::string& left, const std::string& right) const {
    return Common::ToUpperCase(left) < Common::ToUpperCase(right);
}

bool IsSafeId(const std::string& id) {
    return id.empty() || Services::ModFileName(id);
}

std::string ReadWhole(const std::filesystem::path& path) {
    auto bytes = Engine::ReadFile(path);
    if (!bytes) throw DatabaseException("Cannot read " + path.string());
    return std::move(*bytes);
}

std::string ReadText(const std::filesystem::path& path) {
    auto text = ReadWhole(path);
    if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3); // the byte order mark of some editors
    return text;
}

void BuiltInSource::LoadContent(ContentReceiver& receiver) const {
    for (const auto& file : Engine::ListFiles(_folder))
        if (file.extension() == ".json") receiver.LoadJson(file.lexically_relative(_folder).string(), ReadText(file));
}

} // namespace GameDatabase
