#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::modules {

/// A place on a leaderboard: a medal for the first ones, a number for all. It can fade to another.
class PlaceBadge : public engine::Component {
public:
    struct Look {
        int Place = 0;                      ///< from 0; what is read counts from 1
        engine::Ref<engine::Sprite> Medal;  ///< none behind the first ones
        engine::Color TextColor;
        bool IsBold = false;  ///< also without a medal
    };
    /// One of its two sides.
    struct Face {
        engine::Ref<engine::CanvasGroup> Group;
        engine::Ref<engine::Image> Medal;
        engine::Ref<engine::Label> Text;

        void Show(const Look& look) const {
            Group->setAlpha(1);
            Medal->setEnabled(static_cast<bool>(look.Medal));
            Medal->setSprite(look.Medal);
            Text->setColor(look.TextColor);
            Text->setStyle(look.Medal || look.IsBold ? engine::Label::Style::Bold : engine::Label::Style::Normal);
            widgets::ShowText(*Text, std::to_string(look.Place + 1));
        }

        REFLECT(PlaceBadge::Face, (), Group, Medal, Text)
    };

    void Show(const Look& look) {
        _shown.Show(look);
        _next.Group->setAlpha(0);
    }
    /// From the one to the other, or from nothing when the old one is to be gone at once.
    engine::Motion FadeTo(const Look& look, bool fromNothing,
                          engine::Ease ease = engine::bezier(0.25f, 0.1f, 0.25f, 1)) {
        constexpr float Duration = 0.4f;
        _next.Show(look);
        _next.Group->setAlpha(0);
        auto fades = engine::sequence();
        if (fromNothing)
            fades.call([shown = _shown.Group] { shown->setAlpha(0); });
        else
            fades.append(engine::fade(_shown.Group, 0).over(Duration).ease(ease));
        fades.insert(0, engine::fade(_next.Group, 1).over(Duration).ease(ease));
        return fades;
    }
    /// Another theme's.
    void SetTextColor(engine::Color color) {
        for (const Face* face : {&_shown, &_next}) face->Text->setColor(color);
    }

private:
    Face _shown, _next;

    REFLECT(PlaceBadge, (engine::Component), _shown, _next)
};

}  // namespace quillora::modules
