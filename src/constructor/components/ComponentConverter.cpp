#include "constructor/components/ComponentConverter.h"

#include <algorithm>

namespace Constructor {

ComponentSpec ConvertComponent(const IntegratedComponent& component, int firstBarrelId) {
    return {.Info = component.Info,
            .BarrelId = component.BarrelId < 0 ? -1 : firstBarrelId + component.BarrelId,
            .KeyBinding = component.KeyBinding,
            .Behaviour = component.Behaviour};
}

ComponentSpec EnemyComponentConverter::operator()(const IntegratedComponent& component, int firstBarrelId) {
    auto spec = ConvertComponent(component, firstBarrelId);
    const int grade = _random.SquareRange(_level > 149 ? 1 : 0, std::min(_level / 75, 3));
    if (grade <= 0) return spec;

    const GameDatabase::ModificationQuality quality{grade + 2};
    const auto& info = component.Info;
    if (info.ModificationQuality() >= quality) return spec;
    spec.Info = info.HasModification()
                    ? ComponentInfo(&info.Data(), &info.ModificationType(), quality)
                    : ComponentInfo::CreateRandomModification(info.Data(), _random, quality, quality);
    return spec;
}

} // namespace Constructor
