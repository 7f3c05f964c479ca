#pragma once

#include <functional>

#include "engine/assets/Template.h"
#include "engine/object/RefReader.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace quillora::platform::standin {

/// A window of the device above the game: a title, a text and buttons, each of which closes it.
class Sheet : public engine::Component {
public:
    struct Choice {
        std::string title;
        std::function<void()> chosen;
        bool isWayBack = false;  ///< the back key chooses it
    };
    /// The choice of a sheet that asks nothing.
    static Choice WayBack(std::string title, std::function<void()> chosen = {}) {
        return {std::move(title), std::move(chosen), true};
    }

    /// The first choice stands out. The texts are given in English.
    static void Show(const std::string& title, const std::string& text, std::vector<Choice> choices);
    /// Meanwhile the back key is not the game's.
    static bool IsAnyShown();

protected:
    void onLateUpdate() override;

private:
    void Add(const engine::TemplateOf<engine::Button>& look, const Choice& choice);

    engine::Ref<engine::Label> _note, _title, _text;
    engine::Ref<engine::Object> _choices;
    engine::TemplateOf<engine::Button> _choice, _mainChoice;
    engine::Ref<engine::Button> _wayBack;

    REFLECT(Sheet, (engine::Component), _note, _title, _text, _choices, _choice, _mainChoice)
};

}  // namespace quillora::platform::standin
