#include "screens/session/animations/TextBox.h"

#include <algorithm>
#include <cctype>

#include "engine/object/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "localization/arabic/ArabicFixer.h"
#include "localization/arabic/TMProTextExt.h"
#include "localization/components/LocalizedTmpFont.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::session {

using engine::Vec2;

void FitTextBox(engine::RectTransform& box, engine::Label& label, const std::string& text, const TextBoxRules& rules) {
    if (auto* font = label.get<localization::LocalizedTmpFont>()) font->Start();
    label.setText(rules.IsArabic && rules.NeedArabicFix ? localization::ArabicFixer::Fix(text) : text);

    const float room = std::max(rules.AreaWidth - 2 * rules.Margin - 2 * rules.Paddings.x, 0.f);
    const Vec2 preferred = label.preferredSize(label.text(), room);
    const Vec2 size(std::min(room, preferred.x), preferred.y);
    label.rect().setSize(size);

    const float width = std::max(rules.MinSize.x, size.x + 2 * rules.Paddings.x);
    box.setSize({std::min(width, label.renderedBounds().width + 2 * rules.Paddings.x),
                 std::max(rules.MinSize.y, size.y + 2 * rules.Paddings.y)});
    if (rules.IsArabic) localization::TMProTextExt::FixArabicLines(label, true);
}

Vec2 RootCanvasSize(const engine::Component& component) {
    const engine::Object* outermost = &component.object();
    for (const engine::Object* object = outermost; object; object = object->parent())
        if (object->get<engine::Canvas>()) outermost = object;
    return outermost->rect().size();
}

std::string TextOrKey(std::string_view key, std::size_t skip) {
    if (std::string text = widgets::Translate(key); !text.empty()) return text;
    std::string text(key.substr(std::min(skip, key.size())));
    for (char& letter : text)
        letter = letter == '_' ? ' ' : static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    return text;
}

}  // namespace quillora::session
