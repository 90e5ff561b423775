#include "database/Content.h"

#include "common/Trace.h"
#include "database/Registry.h"

#include <utility>

namespace GameDatabase {
namespace {

// What an absent nested record is.
template <class T> const T& Default() {
    static const T record = [] {
        Reader reader(nullptr, nullptr);
        return T();
    }();
    return record;
}

// What a reference that leads nowhere becomes.
template <class T> const T* Absent() {
    if constexpr (std::is_same_v<T, Faction> || std::is_same_v<T, ComponentMod>)
        return &T::Empty();
    else
        return nullptr;
}

template <class T> const T* Resolve(int id) {
    auto* reader = Reader::Current();
    const auto* record = reader && reader->Content() ? reader->Content()->template Get<T>(id) : nullptr;
    return record ? record : Absent<T>();
}

int ReadId(const char* key) {
    auto* reader = Reader::Current();
    return reader ? reader->ReadId(key) : 0;
}

template <class Read> auto ReadArray(const char* key, const Read& read) {
    std::vector<decltype(read(std::declval<const Json&>()))> items;
    auto* reader = Reader::Current();
    if (const auto* array = reader ? reader->Find(key) : nullptr) {
        if (!array->is_array()) Fail('"' + std::string(key) + "\" is no list");
        items.reserve(array->size());
        for (const auto& element : *array) items.push_back(read(element));
    }
    return items;
}

int ReadNumber(const Json& element) {
    if (!element.is_number_integer()) Fail("A list holds something else than whole numbers");
    return static_cast<int>(
        std::clamp<std::int64_t>(element.get<std::int64_t>(), std::numeric_limits<int>::min(), MaxInt));
}

// How a field becomes a value of its member's type. Any other type is a nested record.
template <class T> struct Conversion {
    static T Read(const Json& object) {
        if (object.is_null()) return Default<T>();
        Reader reader(&object, Reader::Current()->Content());
        return T();
    }
    static T Read(const char* key) {
        auto* reader = Reader::Current();
        const auto* object = reader ? reader->Find(key) : nullptr;
        return object ? Read(*object) : Default<T>();
    }
};

template <class T> struct Conversion<const T*> {
    static const T* Read(const char* key) { return Resolve<T>(ReadId(key)); }
};

template <class T> struct Conversion<List<T>> {
    static List<T> Read(const char* key) {
        return List<T>(ReadArray(key, [](const Json& element) { return Conversion<T>::Read(element); }));
    }
};

template <class T> struct Conversion<List<const T*>> {
    static List<const T*> Read(const char* key) {
        return List<const T*>(ReadArray(key, [](const Json& element) {
            const int id = ReadNumber(element);
            const auto* record = Resolve<T>(id);
            if (!record) Fail("Data not found " + ItemId<T>(id).ToString());
            return record;
        }));
    }
};

template <class T> struct Conversion<Set<T>> {
    static Set<T> Read(const char* key) {
        return Set<T>(ReadArray(key, [](const Json& element) { return static_cast<T>(ReadNumber(element)); }));
    }
};

template <class T> struct Conversion<std::shared_ptr<const T>> {
    static std::shared_ptr<const T> Read(const char* key) {
        auto* outer = Reader::Current();
        const auto* object = outer ? outer->Find(key) : nullptr;
        if (!object) return {std::shared_ptr<const T>(), &Default<T>()};
        Reader reader(object, outer->Content());
        return std::make_shared<const T>();
    }
};

} // namespace

template <class T>
requires(!std::is_enum_v<T> && !std::is_arithmetic_v<T>) Field::operator T() const {
    return Conversion<T>::Read(_key);
}

template <class T> Required::operator const T*() const {
    const int id = ReadId(_key);
    const auto* record = Resolve<T>(id);
    auto* reader = Reader::Current();
    if (!record && reader && reader->Content())
        Fail((reader->ReadsForm ? "MutableObjectTemplate." : "ObjectTemplate.") + std::string(_name) +
             " cannot be null - " + std::to_string(id));
    return record;
}

template <class... Forms> Choice::operator OneOf<Forms...>() const {
    struct Maker {
        int Type;
        const void* (*Make)();
        void (*Delete)(const void*);
    };
    static constexpr Maker makers[] = {{static_cast<int>(Forms::Type), []() -> const void* { return new Forms(); },
                                        [](const void* form) { delete static_cast<const Forms*>(form); }}...};

    const int type = ReadId(_key);
    if (auto* reader = Reader::Current()) reader->ReadsForm = true;
    for (const auto& maker : makers)
        if (maker.Type == type)
            return {std::shared_ptr<const void>(maker.Make(), maker.Delete), static_cast<int>(&maker - makers)};
    Fail(std::string(_family) + ": Invalid content type - " + std::to_string(type));
}

template <class T, ItemType type> Item<T, type>::Item() : Id(ReadId("Id")) {
    auto* reader = Reader::Current();
    if (reader && reader->Content()) reader->Content()->Add(Id.Value, static_cast<T*>(this));
}

template <class T> void Content::Add(int id, T* record) {
    if (!_known[T::RecordType].emplace(id, record).second) Fail("Registered twice: " + ItemId<T>(id).ToString());
    std::get<std::vector<const T*>>(_items).push_back(record);
}

template <class T> const T* Content::Get(int id) {
    if (const auto* known = Find<T>(id)) return known;
    const auto* raw = _registry->Of(T::RecordType).Find(id);
    if (!raw || raw->Disabled) return nullptr;
    Reader reader(&raw->Object, this, &raw->FileName);
    std::shared_ptr<void> record(static_cast<void*>(new T()), [](void* made) { delete static_cast<T*>(made); });
    return static_cast<const T*>(_owned.emplace_back(std::move(record)).get());
}

template <class... T> void Content::LoadItems(KindList<T...>) {
    const auto load = [this]<class Kind>(std::type_identity<Kind>) {
        for (const auto& raw : _registry->Of(Kind::RecordType).Records) Get<Kind>(raw.Id);
    };
    (load(std::type_identity<T>()), ...);
}

template <class... T> void Content::LoadSettings(KindList<T...>) {
    const auto load = [this]<class Kind>(std::unique_ptr<Kind>& settings) {
        const auto* raw = _registry ? _registry->Settings(Kind::RecordType) : nullptr;
        Reader reader(raw ? &raw->Object : nullptr, _registry ? this : nullptr, raw ? &raw->FileName : nullptr);
        settings = std::make_unique<Kind>();
    };
    (load(std::get<std::unique_ptr<T>>(_settings)), ...);
}

void* Content::Find(ItemType type, int id) const {
    const auto kind = _known.find(type);
    if (kind == _known.end()) return nullptr;
    const auto found = kind->second.find(id);
    return found == kind->second.end() ? nullptr : found->second;
}

Content::Content() {
    LoadSettings(SettingsKinds());
}

Content::Content(Registry& registry) : _registry(&registry) {
    LoadItems(ItemKinds());
    Media = registry.TakeMedia();
    LoadSettings(SettingsKinds());
    _registry = nullptr;
}

const Faction& Faction::Empty() {
    static const Faction neutral = [] {
        Reader reader(nullptr, nullptr);
        Faction faction;
        faction.Name = "$NeutralFaction";
        faction.Color = {0.5f, 0.5f, 0.5f, 1};
        faction.HomeStarRange = faction.WanderingShipsRange = {};
        return faction;
    }();
    return neutral;
}

const ComponentMod& ComponentMod::Empty() {
    return Default<ComponentMod>();
}

const Component& Component::Empty() {
    static const Component lost = [] {
        Component component = Default<Component>();
        component.Id = -1;
        component.Faction = nullptr;
        component.CellType = {};
        return component;
    }();
    return lost;
}

const Faction* ShipBuild::Faction() const {
    return BuildFaction == &GameDatabase::Faction::Empty() ? Ship->Faction : BuildFaction;
}

LootModel LootModel::Of(LootContent content) {
    LootModel model = Default<LootModel>();
    model.Id = -1;
    model.Loot = std::move(content);
    return model;
}

CombatRulesAdapter::CombatRulesAdapter(const CombatRules& rules, int starLevel, bool hasRescueUnit)
    : Rules(&rules),
      StarLevel(starLevel),
      InitialEnemyShips(rules.InitialEnemyShips(starLevel)),
      MaxEnemyShips(rules.MaxEnemyShips(starLevel)),
      TimeLimit(rules.TimeLimit(starLevel)),
      ShipSelection(rules.ShipSelection) {
    if (!hasRescueUnit && ShipSelection == PlayerShipSelectionMode::Default && !rules.DisableSkillBonuses)
        ShipSelection = PlayerShipSelectionMode::NoRetreats;
}

List<Barrel> PlaceBarrels(const List<Barrel>& barrels, const Layout& layout, int shipId) {
    std::vector<int> groups; // the first cell of each
    std::vector<bool> isVisited(layout.Data().size());
    std::vector<int> open;
    const auto visit = [&](int x, int y) {
        const int cell = x + y * layout.Size();
        if (layout(x, y) != static_cast<char>(CellType::Weapon) || isVisited[cell]) return;
        isVisited[cell] = true;
        open.push_back(cell);
    };
    for (int start = 0; start < static_cast<int>(layout.Data().size()); ++start) {
        visit(start % layout.Size(), start / layout.Size());
        if (!open.empty()) groups.push_back(start);
        while (!open.empty()) {
            const int x = open.back() % layout.Size();
            const int y = open.back() / layout.Size();
            open.pop_back();
            visit(x - 1, y);
            visit(x + 1, y);
            visit(x, y - 1);
            visit(x, y + 1);
        }
    }

    if (groups.size() != barrels.size()) Common::Trace::LogError("barrels do not fit layout " + std::to_string(shipId));
    std::vector<Barrel> placed(barrels.begin(), barrels.begin() + std::min(groups.size(), barrels.size()));
    for (std::size_t i = 0; i < placed.size(); ++i) placed[i].PositionInLayout = groups[i];
    return List<Barrel>(std::move(placed));
}

} // namespace GameDatabase
