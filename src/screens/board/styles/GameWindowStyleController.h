#pragma once

#include <string_view>
#include <vector>

#include "core/log/Tag.h"
#include "screens/board/styles/StyledElementBase.h"

namespace quillora::board {

class StyledCameraBackground;

struct GSStylesLogs {
    static inline const log::Tag Tag{"[GSStyles]"};
};

/// Knows the style of the game window and gives it to every styled element, also to those made later. It hears only of
/// elements that are created after itself, so it stands at the top of the window's tree.
class GameWindowStyleController : public engine::Component {
public:
    /// Takes the camera's background under its care, when that is styled.
    void Initialize(BoardDependencies& dependencies);

    /// `Default` until one is applied.
    GameWindowStyle CurrentStyle() const { return _currentStyle; }
    void ApplyStyle(GameWindowStyle style);

    /// The camera shows the style's background only as long as the window is shown.
    void OnGameWindowShow();
    void OnGameWindowHide();

    /// After the styled elements have taken it.
    engine::Event<> OnStyleChanged;

protected:
    void onCreated() override;

private:
    void Register(StyledElementBase& element);
    void Unregister(StyledElementBase& element);

    std::vector<engine::Ref<StyledElementBase>> _styledElements;
    engine::Ref<StyledCameraBackground> _cameraBackground;
    bool _isStyleApplied = false;
    GameWindowStyle _currentStyle = GameWindowStyle::Default;

    REFLECT(GameWindowStyleController, (engine::Component))
};

}  // namespace quillora::board
