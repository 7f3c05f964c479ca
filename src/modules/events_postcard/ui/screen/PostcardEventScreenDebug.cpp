/*
 * Builds a debug column in code: a plate with the event's id, three buttons for actions handed in
 * and one that dims the column. The constructor only pairs the buttons with their actions. They
 * react after Subscribe and until Unsubscribe, both of which are left to the owner.
 */
#include "modules/events_postcard/ui/screen/PostcardEventScreenDebug.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/ui/LayoutGroup.h"

namespace quillora::postcard {

namespace {

constexpr engine::Vec2 IdSize{60, 25}, ButtonSize{36, 36};
constexpr float Spacing = 8, DimmedAlpha = 0.3f;

// The label lives on a child stretched over the plate, with the plate's own image behind it. The
// plate is returned so that the caller can make a button of it.
engine::Object& AddPlate(engine::Object& parent, std::string name, engine::Vec2 size, std::string text) {
    auto& plate = engine::Object::create(std::move(name), &parent);
    plate.rect().setSizeDelta(size);
    plate.add<engine::Image>();
    auto& label = engine::Object::create("Text", &plate).add<engine::Label>();
    label.rect().fillParent();
    label.setColor(engine::Color::black());
    label.setText(std::move(text));
    return plate;
}

}  // namespace

PostcardEventScreenDebug::PostcardEventScreenDebug(engine::RectTransform& root, std::uint32_t eventId, Action plusLevel,
                                                   Action minusLevel, Action completeAllButOne) {
    engine::Object& panel = root.object();
    while (panel.childCount() > 0) panel.child(0).destroy();
    // The children are gone, but the root itself may have kept its components from an earlier
    // panel, so they are reused where present.
    auto& column = panel.getOrAdd<engine::VerticalLayoutGroup>();
    column.setChildAlignment(engine::Alignment::UpperCenter);
    column.setSpacing(Spacing);
    // With width and height left alone, the plates keep the sizes that AddPlate gave them.
    column.setChildControlWidth(false);
    column.setChildControlHeight(false);
    const engine::Ref group(&panel.getOrAdd<engine::CanvasGroup>());

    AddPlate(panel, "eventID", IdSize, std::to_string(eventId));
    const auto addButton = [&](const std::string& text, Action action) {
        _buttons.emplace_back(&AddPlate(panel, text, ButtonSize, text).add<engine::Button>(), std::move(action));
    };
    addButton("+1", std::move(plusLevel));
    addButton("-1", std::move(minusLevel));
    addButton("+all-1", std::move(completeAllButOne));
    // A toggle: alpha 1 becomes 0.3, and anything below 1 becomes 1 again. The lambda holds its
    // own reference to the group, as the local one ends with the constructor.
    addButton("X", [group] { group->setAlpha(group->alpha() < 1 ? 1 : DimmedAlpha); });
}

void PostcardEventScreenDebug::Subscribe() {
    // Ends the former clicks, so that a second call doesn't make a button run its action twice.
    Unsubscribe();
    for (const auto& [button, action] : _buttons) _clicks.add(button->onClick.subscribe(button.get(), action));
}

}  // namespace quillora::postcard
