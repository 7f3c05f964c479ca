/*
 * Fills one row of a leaderboard and animates it when its player changes places. The row holds no
 * board data: it finds its board among its parents and asks it for the user, the medal and the
 * prize. `Show` switches the parts on or off first and sets the score last, because that lays the
 * row out from right to left. Avatars load later, so each answer is checked against the user whom
 * the row shows by then.
 */
#include "modules/tournaments/ui/leaderboards/LeaderboardPlayerEntryView.h"

#include "engine/base/WhileAlive.h"
#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/event/TournamentsAvatarController.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/UiConstants.h"
#include "modules/tournaments/ui/leaderboards/LeaderboardBoard.h"
#include "ui/widgets/common/Texts.h"
#include "ui/widgets/players/PlayerNames.h"

namespace quillora::tournaments {

using Key = TournamentsThemeColorsKey;
using ui::ThemeManager;

const LeaderboardBoard& LeaderboardPlayerEntryView::Board() const {
    return *getInParents<LeaderboardBoard>();
}

void LeaderboardPlayerEntryView::onCreated() {
    _gift->Hide();
    _username->setReadsTags(false);  // other players choose their names themselves
}

// Places count from 0, so these are the first three. `_isPlayer` has to be up to date, which is
// why `Show` sets it before anything else.
bool LeaderboardPlayerEntryView::IsHighlighted(int place) const {
    return place < 3 || _isPlayer;
}

engine::Color LeaderboardPlayerEntryView::TextColor(int place) const {
    const bool isWidget = Board().IsWidget();
    if (!IsHighlighted(place)) return ThemeManager::GetColorStatic(isWidget ? Key::tn_player_widget : Key::tn_player);
    return ThemeManager::GetColorStatic(isWidget ? Key::tn_player_highlighted_widget : Key::tn_player_highlighted);
}

modules::PlaceBadge::Look LeaderboardPlayerEntryView::BadgeOf(int place, bool isBold) const {
    const RankLook* medal = Board().LookOf(place);
    return {.Place = place,
            .Medal = medal ? medal->Sprite : nullptr,
            .TextColor = medal ? medal->Color : TextColor(place),
            .IsBold = isBold};
}

void LeaderboardPlayerEntryView::Show(const Entry& entry) {
    _isPlayer = entry.IsPlayer;
    const LeaderboardBoard& board = Board();
    const bool isWidget = board.IsWidget();
    // The person comes from `Competitor`, but the medal, the colours and the prize from `Place`,
    // as the two can differ while a change of places is shown.
    const LeaderboardUserData& user = board.UserAt(entry.Competitor);
    const bool isHighlighted = IsHighlighted(entry.Place);

    _rank->Show(BadgeOf(entry.Place, entry.IsPlayer));
    _highlighter->object().setActive(entry.IsPlayer);
    _highlighter->setColor(
        ThemeManager::GetColorStatic(isWidget ? Key::tn_player_selector_widget : Key::tn_player_selector));
    _divider->object().setActive(entry.HasDivider);
    _divider->setColor(ThemeManager::GetColorStatic(isWidget ? Key::tn_player_divider_widget : Key::tn_player_divider));

    const auto& app = Tournaments().AppInfoProvider();
    _specialIcon->object().setActive(app.Settings().UseStarIconForPlayerOnLeaderboard);
    if (const auto font = app.GetNameFont(isHighlighted)) _username->setFont(font);
    for (const auto& label : {_username, _scoreText}) {
        label->setColor(TextColor(entry.Place));
        label->setStyle(isHighlighted ? engine::Label::Style::Bold : engine::Label::Style::Normal);
    }
    widgets::ShowName(*_username,
                      entry.IsPlayer ? widgets::Translate("tournaments_leaderboards_you_pointer") : user.Name());

    ShowAvatar(user);
    const PlacePrize prize = board.PrizeOf(entry.Place);
    if (prize.AvatarId != 0)
        _gift->Show(prize, !board.AreGiftsAwaited());
    else
        _gift->Hide();
    // Comes after the star and the gift are switched, since `LayOut` gives room to active parts
    // only.
    SetScore(user.Score(), user.Score());
}

// Room is measured for `last` while `current` is written, so the name doesn't shift as the digits
// grow.
void LeaderboardPlayerEntryView::SetScore(int current, int last) {
    _widestScore = Grouped(last);
    _scoreText->setText(Grouped(current));
    LayOut();
}

void LeaderboardPlayerEntryView::LayOut() {
    // `taken` is the room used up from the right edge. A score 40 wide with an offset of -12 takes
    // 52. A star 20 wide with its pivot at 0.5 is then placed at -70 and raises that to 80, and
    // without a gift the name ends at -88.
    float taken = _scoreText->preferredSize(_widestScore).x - _scoreText->rect().offsetMax().x;
    const auto place = [&](engine::RectTransform& part) {
        if (!part.object().active()) return;
        taken += _padding;
        part.setAnchoredPosition({-taken - part.width() * (1 - part.pivot().x), part.anchoredPosition().y});
        taken += part.width();
    };
    place(*_specialIcon);
    place(_gift->rect());
    _username->rect().setOffsetMax({-taken - _padding, _username->rect().offsetMax().y});
}

void LeaderboardPlayerEntryView::ShowAvatar(const LeaderboardUserData& user) {
    TournamentsAvatarController& avatars = Tournaments().AvatarController();
    float start = _nameStart;
    // The view is made once, when avatars are first available, and is later only switched on or
    // off.
    if (avatars.HasAvatars() && !_avatarView) {
        _avatarView = &avatars.GetAvatarViewPrefab().instantiate(&object());
        engine::RectTransform& place = _avatarView->rect();
        place.setAnchors({0, 0.5f}, {0, 0.5f});
        place.setPivot({0, 0.5f});
        place.setAnchoredPosition({_nameStart, 0});
    }
    if (_avatarView) {
        _avatarView->object().setActive(avatars.HasAvatars());
        if (avatars.HasAvatars()) start += _avatarView->rect().width() + _padding;
    }
    _username->rect().setOffsetMin({start, _username->rect().offsetMin().y});

    const std::pair shown(user.Name(), user.AvatarId());
    // The same name and avatar need no new request. Without avatars the exchange isn't reached, so
    // `_avatarOf` keeps its old value.
    if (!avatars.HasAvatars() || std::exchange(_avatarOf, shown) == shown) return;
    // Holds the old lease until this method returns, and so past the new request.
    const modules::PictureLease last = std::move(_avatar);  // perhaps the same one again
    _avatarView->Init(avatars.GetUserStage(user.Name(), user.IsPlayer()), avatars.GetDefaultAvatarSprite(),
                      user.IsPlayer());
    const auto show = [this, shown, isPlayer = user.IsPlayer()](modules::PictureLease avatar) {
        if (_avatarOf != shown) return;  // the row is somebody else's by now
        _avatar = std::move(avatar);
        _avatarView->SetAvatar(_avatar.Picture(), isPlayer);
    };
    avatars.LoadAvatar(user.Name(), user.IsPlayer(), user.AvatarId(), engine::whileAlive(this, show));
}

void LeaderboardPlayerEntryView::OnHide() {
    if (!_avatarView) return;
    _avatarView->OnHide();
    _avatarOf = {};  // so that it begins anew
}

engine::Motion LeaderboardPlayerEntryView::ChangePlace(int place, bool fromNothing) {
    return _rank->FadeTo(BadgeOf(place, false), fromNothing, DefaultAnimationCurve);
}

engine::Motion LeaderboardPlayerEntryView::ChangeGift(int place, bool fromNothing) {
    const PlacePrize prize = Board().PrizeOf(place);
    const bool isOn = prize.AvatarId != 0, wasOn = _gift->object().active();
    // Nothing moves if no gift is there before or after, or if one stays and isn't to come anew.
    // If one stays and `fromNothing` is set, the animation still plays.
    if (isOn == wasOn && (!isOn || !fromNothing)) return {};
    if (isOn && !wasOn) {
        // Gives the box its prize ahead of the animation.
        _gift->Show(prize, false);
        _gift->Hide();  // until its turn comes
    }
    // The name's room depends on whether the box is active, so the row is laid out again at the
    // switch.
    return _gift->CreateStateAnimation(isOn, fromNothing, [this] { LayOut(); });
}

}  // namespace quillora::tournaments
