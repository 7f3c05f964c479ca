#include "platform/standin/Sheet.h"

#include "engine/app/Application.h"

namespace quillora::platform::standin {

void Sheet::Show(const std::string& title, const std::string& text, std::vector<Choice> choices) {
    Sheet& sheet = engine::app().assets().get<engine::Template>("device/sheet").instantiate<Sheet>();
    sheet.object().keepAcrossScenes();
    sheet._title->setText(title);
    sheet._text->setText(text);
    for (const Choice& choice : choices)
        sheet.Add(&choice == &choices.front() ? sheet._mainChoice : sheet._choice, choice);
}

void Sheet::Add(const engine::TemplateOf<engine::Button>& look, const Choice& choice) {
    engine::Button& button = look.instantiate(_choices.get());
    button.getInChildren<engine::Label>()->setText(choice.title);
    button.onClick.subscribe(this, [this, chosen = choice.chosen] {
        object().destroy();
        if (chosen) chosen();
    });
}

}  // namespace quillora::platform::standin
