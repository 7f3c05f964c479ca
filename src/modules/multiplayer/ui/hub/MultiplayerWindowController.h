/*
 * Declares the tab of games with friends and the small view that shows the player's name and
 * avatar. The window manager's calls come in through the overrides: `Open` stores the settings,
 * showing uses them up, and subscribing and unsubscribing bound the time in which input counts.
 * The private methods either bring data to the views or answer a click.
 */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "modules/multiplayer/ui/ViewServices.h"
#include "modules/multiplayer/ui/hub/MultiplayerCells.h"
#include "ui/framework/controls/tabs/TabBarController.h"
#include "ui/framework/windows/AbstractWindowViewController.h"
#include "ui/framework/windows/IWindowController.h"
#include "ui/widgets/players/MultiplayerAvatarView.h"
#include "ui/widgets/players/PlayerNames.h"

namespace quillora::multiplayer {

/// The player as friends see him, with a button to change the name.
class MultiplayerPlayerView : public engine::Component {
public:
    engine::Button& EditNameButton() const { return *_editNameButton; }
    /// False when it is shown already.
    bool SetName(const std::string& playerName) {
        // `_playerName` starts out empty, so an empty name given first returns false and leaves
        // the label and the avatar as they were. Later, the comparison spares both a needless
        // update when the hub changes but the name doesn't.
        if (playerName == _playerName) return false;
        _playerName = playerName;
        _avatarView->UpdateState(playerName);
        widgets::ShowName(*_nameText, playerName);
        return true;
    }

private:
    engine::Ref<widgets::MultiplayerAvatarView> _avatarView;
    engine::Ref<engine::Label> _nameText;
    engine::Ref<engine::Button> _editNameButton;
    std::string _playerName;

    REFLECT(MultiplayerPlayerView, (engine::Component), _avatarView, _nameText, _editNameButton)
};

/// The tab of the games with friends: running games, friends to play with, and finished games.
class MultiplayerWindowController : public ui::AbstractWindowViewController,
                                    public ui::IOpen<MultiplayerWindowSettings>,
                                    public ui::IShowAnimation,
                                    public ui::IHideAnimation {
public:
    // Also names this screen in analytics, and is passed to the manager as the place from which a
    // level starts.
    static constexpr char Id[] = "play_with_friend_screen";

    std::string ScreenId() const override { return Id; }
    // Only stores them. `RequestNews` reads them during `ShowLogic`, so they must be set before
    // that.
    void Open(const MultiplayerWindowSettings& settings) override { _settings = settings; }
    void PlayShow(std::function<void()> showLogic, std::function<void()> onComplete) override;
    void PlayHide(std::function<void()> hideLogic, std::function<void()> onComplete) override;

protected:
    void OnInit() override;
    void ShowLogic(std::function<void()> onComplete) override;
    void HideLogic(std::function<void()> onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    // Fades the whole window through `_mainCanvasGroup`, from 0 to 1 on showing and back on
    // hiding.
    void Fade(float from, float to, std::function<void()> onComplete);
    void RequestNews();
    void UpdateGameHub();
    /// The name may be empty until the server has given one.
    void SetPlayerInfo(const std::string& name);
    // `isNew` marks a game just made with a friend, after which the hub is requested again.
    // Running games pass false.
    void StartLevel(const std::string& roomId, const std::string& sessionId, std::uint32_t level, std::uint32_t version,
                    bool isNew);

    void OnAddFriendClick();
    // This and `OnActiveGameClicked` are called from the rows through callbacks stored in the
    // cells, with a user's id here and a room's id there.
    void OnFriendClicked(const std::string& userId);
    void OnActiveGameClicked(const std::string& roomId);
    void OnEditPlayerName();
    // Called by the popup for the name, which stays open until the server has answered.
    void OnSavePlayerName(const std::string& name);

    engine::Ref<engine::CanvasGroup> _mainCanvasGroup;
    engine::Ref<ui::TabBarController> _tabBarController;
    engine::Ref<engine::Label> _victoryCountText, _gameCountText;
    engine::Ref<engine::Button> _addFriendButton;
    engine::Ref<MultiplayerPlayerView> _playerInfoView;
    engine::Ref<engine::Object> _noGamesOrFriendsObject;  ///< in place of the list while that is empty
    // Shown while the list has at least one row.
    engine::Ref<engine::Object> _gameHubObject;
    engine::Ref<MultiplayerScroller> _scrollerView;

    // Back to the defaults as soon as a showing has used them.
    MultiplayerWindowSettings _settings;
    // Filled in `OnSubscribe` and ended in `OnUnsubscribe`.
    engine::Subscriptions _input;
    engine::Animation _fade{this};

    REFLECT(MultiplayerWindowController, (ui::AbstractWindowViewController), _mainCanvasGroup, _tabBarController,
            _victoryCountText, _gameCountText, _addFriendButton, _playerInfoView, _noGamesOrFriendsObject,
            _gameHubObject, _scrollerView)
};

}  // namespace quillora::multiplayer
