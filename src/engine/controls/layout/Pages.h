#pragma once

#include "engine/controls/Control.h"

namespace Engine {

// Shows one of its children, as the tabs above it say.
class Pages : public Control {
public:
    using Control::Control;

    void Show(int page) {
        _page = page;
        for (int i = 0; i < int(Children().size()); ++i) Children()[std::size_t(i)]->SetActive(i == page);
    }

protected:
    void Created() override { Show(_page); }

private:
    int _page = 0;
};

} // namespace Engine
