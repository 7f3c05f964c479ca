#pragma once

#include "screens/session/reactions/ReactionView.h"
#include "screens/session/reactions/TextFlashView.h"

namespace quillora::session {

/// A text flash of five lines, each in a size of its own: 0 and 1 small, 2 large, 3 for a number, 4 for a caption.
class ReactionType3View : public ReactionView {
public:
    using Lines = std::vector<std::string>;

    bool Show(const ReactionConfig& config, std::function<void()> callback) override;

    static Lines GetTextLines(const ReactionConfig& config);
    /// Lines that are too wide pass their first words to an empty line above them.
    void ProcessingTextLines(Lines& lines, float maxWidth) const;

private:
    void ProcessingTextLine(Lines& lines, std::size_t index, float maxWidth) const;

    engine::Ref<TextFlashView> _textFlash;
    float _displayDuration = 0.35f;
    float _raysChangeRotationTime = 0.55f;     ///< from the start; the pause begins then
    float _raysSecondTurnoverDuration = 2.2f;  ///< for one turn from then on

    REFLECT(ReactionType3View, (ReactionView), _textFlash, _displayDuration, _raysChangeRotationTime,
            _raysSecondTurnoverDuration)
};

}  // namespace quillora::session
