// Faces that act again and again.

#include "engine/base/Registration.h"
#include "engine/motion/Routine.h"
#include "ui/widgets/emoji/NimboEmojiElementBase.h"

namespace gallery {

using namespace quillora::widgets;

/// Plays every face below it.
class FacesExample : public engine::Component {
protected:
    void onStarted() override { start(Play()); }

private:
    engine::Routine Play() {
        // Gathered once, so faces added below this object later do not join in.
        const auto faces = object().allInChildren<NimboEmojiAnimationBase>();
        // Saved before anything plays. Each round then begins from the resting pose and not from
        // wherever the last motion left the face.
        for (auto* face : faces) face->SaveInitialState();
        while (true) {
            for (auto* face : faces) {
                face->RestoreInitialState();
                face->PlayAnimation().play(this);
            }
            // Gives control back to the engine, without which the endless loop would never let a
            // frame pass. All faces restart together, 2.5 seconds apart.
            co_await engine::seconds(2.5f);
        }
    }

    REFLECT(FacesExample, (engine::Component))
};

// Replays one reaction every three seconds. The element is initialized once, with this object's
// size at that moment, and no state is restored between rounds.
class ReactionExample : public engine::Component {
protected:
    void onStarted() override { start(Play()); }

private:
    engine::Routine Play() {
        _element->Initialize({.EmojiId = _face,
                              .Text = _text,
                              .SubText = _subText,
                              .EmojiAreaSize = rect().size(),
                              .ShowParticles = true});
        while (true) {
            _element->PlayAnimation().play(this);
            co_await engine::seconds(3);
        }
    }

    engine::Ref<NimboEmojiElementBase> _element;
    int _face = 1;
    std::string _text, _subText;

    REFLECT(ReactionExample, (engine::Component), _element, _face, _text, _subText)
};

const engine::Registered<FacesExample> facesExample;
const engine::Registered<ReactionExample> reactionExample;

}  // namespace gallery
