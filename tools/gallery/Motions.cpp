// The moving parts of the gallery's scenes.

#include "Film.h"
#include "engine/base/Registration.h"
#include "engine/draw/Graphic.h"
#include "engine/motion/Routine.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace gallery {

using namespace engine;

const Registered<Film> film;

/// A word drops in letter by letter, cheers, and the next one follows.
class WordEntrance : public Component {
protected:
    void onStarted() override {
        start([this]() -> Routine {
            while (true) {
                // The next round builds a new sequence, but only after this one has ended and the
                // word has rested for 0.6 seconds.
                _entrance.play(Entrance());
                co_await _entrance;
                co_await seconds(0.6f);
            }
        });
    }

private:
    Sequence Entrance() {
        Sequence entrance = sequence();
        // Each tile starts 0.08 seconds after the one before and drops for 0.4. With five tiles
        // the last starts at 0.32 and lands at 0.72.
        for (std::size_t i = 0; i < _tiles.size(); ++i) {
            const auto& tile = _tiles[i];
            // The tile keeps its own x and lands at y 0, wherever the last round left it.
            const Vec2 place{tile->anchoredPosition().x, 0};
            entrance.insert(0.08 * i, sequence()
                                          .append(move(tile, place).from({place.x, 160}).over(0.4f).ease(outBack))
                                          .join(fade(tile->get<CanvasGroup>(), 1.f).from(0.f).over(0.2f)));
        }
        // The two loops go up and back down, 0.15 seconds each, so a tile ends at the scale it
        // began with. The delay of 0.4 equals the length of one drop.
        for (const auto& tile : _tiles)
            entrance.join(scale(tile, 1.15f).over(0.15f).after(0.4f).loops(2, Loop::BackAndForth));
        return entrance;
    }

    std::vector<Ref<RectTransform>> _tiles;
    Animation _entrance{this};

    REFLECT(WordEntrance, (Component), _tiles)
};
const Registered<WordEntrance> wordEntrance;

/// Turns its object evenly, once in the given time.
class Spinner : public Component {
protected:
    void onStarted() override {
        // 360 degrees looks the same as 0, so the repeat shows no jump. Any other ease would
        // change the speed within each turn.
        _turn.play(tween(0.f, 360.f, [this](float angle) { rect().setRotation(angle); })
                       .over(_seconds)
                       .ease(linear)
                       .forever());
    }

private:
    // Seconds for a full turn: 8 gives 45 degrees a second.
    float _seconds = 8;
    Animation _turn{this};

    REFLECT(Spinner, (Component), _seconds)
};
const Registered<Spinner> spinner;

/// Counts the presses of a button in a label.
class PressCounter : public Component {
protected:
    void onCreated() override {
        // Counts before it writes, so the first press shows 1. Until then the label keeps its own
        // text.
        _button->onClick.subscribe(this, [this] { _label->setText(fmt::format("Pressed {}×", ++_presses)); });
    }

private:
    Ref<Button> _button;
    Ref<Label> _label;
    int _presses = 0;

    REFLECT(PressCounter, (Component), _button, _label)
};
const Registered<PressCounter> pressCounter;

}  // namespace gallery
