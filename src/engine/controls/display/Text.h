#pragma once

#include "engine/controls/Control.h"
#include "engine/text/Text.h"

namespace Engine {

// Words on the screen. They break into lines where there is no more room.
class Text : public Control {
public:
    using Control::Control;

    void Set(std::string_view text);
    // A key of the vocabulary, or a plain text; a key's text changes with the language.
    void Set(std::string_view keyOrText, const Vocabulary& vocabulary);
    const std::string& Get() const { return _text; }

    void SetStyle(const TextStyle& style); // its area is the control's
    const TextStyle& Style() const { return _style; }
    void SetAlignment(Horizontal alignment);
    void SetWrapping(bool wrapping);

    std::shared_ptr<const TextBlock> Block() const; // the lines as they are set in the control's present size

    void TakeLook(const Vocabulary& vocabulary) override { Apply("style", "", vocabulary); }
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;
    void Translate(const Vocabulary& vocabulary) override;

protected:
    Extent Measure(Axis axis) override;
    void Paint(std::vector<Shape>&) override;
    void DrawPicture(Canvas& canvas, const Placement& placement, const Look& look) override;

private:
    void Change(std::string_view text);
    void Renew();
    Common::Vector2 Room() const;
    bool IsBound() const { return _wrapping || _style.MinSize > 0; } // by the width that there is

    std::string _text;
    std::string _key;
    TextStyle _style = {.Vertical = Vertical::Middle};
    bool _wrapping = true;
    std::shared_ptr<const TextBlock> _block;
};

} // namespace Engine
