/*
 * Builds device windows from a template and keeps them in a list ordered by when they were shown.
 * That list decides which sheet gets the back key and whether the game counts as covered.
 */
#include "platform/standin/Sheet.h"

#include "engine/app/Application.h"
#include "engine/input/Input.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

/// The one on top last.
std::vector<engine::Ref<Sheet>>& Shown() {
    static std::vector<engine::Ref<Sheet>> sheets;
    // A destroyed sheet leaves an empty reference behind. Clearing these at each access keeps
    // back() on the topmost living sheet and lets empty() mean that none is shown.
    std::erase_if(sheets, [](const auto& sheet) { return !sheet; });
    return sheets;
}

}  // namespace

void Sheet::Show(const std::string& title, const std::string& text, std::vector<Choice> choices) {
    Sheet& sheet = engine::app().assets().get<engine::Template>("device/sheet").instantiate<Sheet>();
    sheet.object().keepAcrossScenes();
    Shown().emplace_back(&sheet);
    sheet._note->setText(Translated("TEST DEVICE"));
    sheet._title->setText(Translated(title));
    sheet._text->setText(Translated(text));
    for (const Choice& choice : choices)
        sheet.Add(&choice == &choices.front() ? sheet._mainChoice : sheet._choice, choice);
}

bool Sheet::IsAnyShown() {
    return !Shown().empty();
}

// Late, so that the game still finds itself covered when it sees the same key.
void Sheet::onLateUpdate() {
    // A top sheet without a way back ignores the key, and the sheets below it don't react either.
    if (_wayBack && engine::app().input().wasPressed(engine::Key::Back) && Shown().back() == this)
        _wayBack->onClick.raise();
}

void Sheet::Add(const engine::TemplateOf<engine::Button>& look, const Choice& choice) {
    engine::Button& button = look.instantiate(_choices.get());
    button.getInChildren<engine::Label>()->setText(Translated(choice.title));
    if (choice.isWayBack) _wayBack = &button;
    // The function is copied into the handler, since the choices belong to Show and are gone by
    // the time of a click.
    button.onClick.subscribe(this, [this, chosen = choice.chosen] {
        object().destroy();
        if (chosen) chosen();
    });
}

}  // namespace quillora::platform::standin
