#include "platform/standin/Sheet.h"

#include "engine/app/Application.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

void Sheet::Show(const std::string& title, const std::string& text, std::vector<Choice> choices) {
    Sheet& sheet = engine::app().assets().get<engine::Template>("device/sheet").instantiate<Sheet>();
    sheet.object().keepAcrossScenes();
    sheet._note->setText(Translated("TEST DEVICE"));
    sheet._title->setText(Translated(title));
    sheet._text->setText(Translated(text));
    for (const Choice& choice : choices)
        sheet.Add(&choice == &choices.front() ? sheet._mainChoice : sheet._choice, choice);
}

void Sheet::Add(const engine::TemplateOf<engine::Button>& look, const Choice& choice) {
    engine::Button& button = look.instantiate(_choices.get());
    button.getInChildren<engine::Label>()->setText(Translated(choice.title));
    button.onClick.subscribe(this, [this, chosen = choice.chosen] {
        object().destroy();
        if (chosen) chosen();
    });
}

}  // namespace quillora::platform::standin
