/*
 * Fills the podium and animates its changes. The container hands each place to its element, then
 * gives the names one common font size, which it can know only after all elements have their
 * texts. Avatars load asynchronously: an element shows the default at once and remembers whom it
 * shows, so that a late picture for somebody else is dropped. `OnHide` lets the pictures go, and
 * the next `Show` loads them again.
 */
#include "modules/tournaments/ui/leaderboards/TournamentsLeaderboardsPrizesContainer.h"

#include "core/screen/ScreenUtils.h"
#include "engine/base/WhileAlive.h"
#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/event/TournamentsAvatarController.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/UiConstants.h"
#include "modules/tournaments/ui/avatars/PlayerAvatarView.h"
#include "ui/widgets/common/Texts.h"
#include "ui/widgets/players/PlayerNames.h"

namespace quillora::tournaments {

namespace {

/// The first word above the others.
std::string InTwoLines(std::string name) {
    // Only the first space becomes a line break: "Ann Lee Roy" turns into "Ann" above "Lee Roy".
    if (const auto space = name.find(' '); space != std::string::npos) name[space] = '\n';
    return name;
}

}  // namespace

void LeaderboardPrizesElement::Show(const LeaderboardUserData& user, bool hasGift) {
    const auto& app = Tournaments().AppInfoProvider();
    _isPlayer = user.IsPlayer();
    _borderImage->setActive(_isPlayer);
    _giftBox->setActive(hasGift);
    _specialIcon->setActive(app.Settings().UseStarIconForPlayerOnLeaderboard);
    _score->setText(std::to_string(user.Score()));
    _name->setReadsTags(false);  // other players choose their names themselves
    widgets::ShowName(*_name, _isPlayer ? widgets::Translate("tournaments_leaderboards_you_pointer") : user.Name());
    // Works on the text that `ShowName` has set, so it has to come after it. The player's own
    // label stays as translated.
    if (!_isPlayer) _name->setText(InTwoLines(_name->text()));
    ShowAvatar(user);
}

void LeaderboardPrizesElement::ShowAvatar(const LeaderboardUserData& user) {
    TournamentsAvatarController& avatars = Tournaments().AvatarController();
    _avatarBackground->object().setActive(avatars.HasAvatars());
    const std::pair shown(user.Name(), user.AvatarId());
    // `exchange` stores the new user and compares the old one in one step. The same name and
    // avatar again keep the picture and start no second load. Without avatars it isn't reached, so
    // `_avatarOf` stays as it was.
    if (!avatars.HasAvatars() || std::exchange(_avatarOf, shown) == shown) return;
    _picture.Release();
    tournaments::ShowAvatar(*_avatar, *_avatarBackground, avatars.GetDefaultAvatarSprite(), true);
    const auto show = [this, shown](modules::PictureLease picture) {
        // The element may show another user by the time the picture arrives.
        if (_avatarOf != shown) return;
        _picture = std::move(picture);
        tournaments::ShowAvatar(*_avatar, *_avatarBackground, _picture.Picture(), false);
    };
    avatars.LoadAvatar(user.Name(), user.IsPlayer(), user.AvatarId(), engine::whileAlive(this, show));
}

void LeaderboardPrizesElement::Hide() {
    // The sprite is taken off before the lease on its picture ends. Clearing `_avatarOf` makes the
    // next `Show` load anew, even for the same user.
    _avatar->setSprite(nullptr);
    _avatarOf = {};
    _picture.Release();
}

// Lets the label fit its text between the two limits, reads the size it found and switches fitting
// off again, so that `SetFontSize` can set the common size. The player's own name takes no part
// and reports the largest size, which can't lower the minimum.
float LeaderboardPrizesElement::GetFontSize() const {
    if (_isPlayer) return _largestName;
    _name->setAutoSize(true);
    _name->setMinSize(_smallestName);
    _name->setMaxSize(_largestName);
    const float size = _name->fontSize();
    _name->setAutoSize(false);
    return size;
}

engine::Motion LeaderboardPrizesElement::CreateFlareAnimation() const {
    // The flare sets off from x 0 and covers the element and twice its own width: 140 for an
    // element of 100 and a flare of 20.
    const float way = rect().width() + 2 * _flare->width();
    return engine::sequence()
        .call([flare = _flare] {
            flare->setAnchoredPosition({0, flare->anchoredPosition().y});
            flare->object().setActive(true);
        })
        .append(engine::moveX(_flare, way).over(0.6f).ease(DefaultAnimationCurve))
        .onEnded([flare = _flare] { flare->object().setActive(false); });
}

void TournamentsLeaderboardsPrizesContainer::Show(const Podium& podium) {
    float size = std::numeric_limits<float>::max();
    for (std::size_t place = 0; place < _prizesElements.size(); ++place) {
        LeaderboardPrizesElement& element = *_prizesElements[place];
        element.object().setActive(place < podium.size());
        if (place >= podium.size()) continue;
        element.Show(podium[place].User, podium[place].HasGift);
        size = std::min(size, element.GetFontSize());
    }
    // A second pass, since the minimum is known only now. Names that fit at 15, 11 and 13 all get
    // 11, but the player's keeps the largest size.
    for (const auto& element : _prizesElements) element->SetFontSize(size);
}

engine::Motion TournamentsLeaderboardsPrizesContainer::CreatePrizesAnimation(const Podium& podium, bool needFlare) {
    constexpr float FadeDuration = 0.3f, StartScale = 0.5f, Pause = 0.1f, PreFlareDelay = 0.3f;
    constexpr std::array Delays{0.28f, 0.14f, 0.f};  // bronze comes first
    constexpr engine::Ease Spring = engine::bezier(0.25f, 1.25f, 0.65f, 1.2f);
    auto all = engine::sequence();
    // Inserted at 0, so that all places fade out together.
    for (const auto& element : _prizesElements)
        all.insert(0, engine::fade(&element->Group(), 0).over(FadeDuration).ease(DefaultAnimationCurve));
    // The new order is set once the old places have faded out, so the swap isn't seen. The podium
    // is captured by value because this runs long after the call has returned.
    all.callAt(FadeDuration, [this, podium] {
        for (const auto& element : _prizesElements) element->rect().setScale(StartScale);
        Show(podium);
    });
    for (std::size_t i = 0; i < _prizesElements.size(); ++i) {
        // Bronze starts at 0.3 + 0.1 + 0 = 0.4 s, silver at 0.54 and gold at 0.68.
        const double start = FadeDuration + Pause + Delays[i];
        all.insert(start, engine::fade(&_prizesElements[i]->Group(), 1).over(FadeDuration).ease(DefaultAnimationCurve));
        all.insert(start, engine::scale(_prizesElements[i], 1.f).over(FadeDuration).ease(Spring));
    }
    all.wait(PreFlareDelay);
    // The flare follows after the last place has come in and the pause is over. `i` indexes the
    // elements too, so the podium may hold no more places than there are elements.
    for (std::size_t i = 0; needFlare && i < podium.size(); ++i)
        if (podium[i].User.IsPlayer()) all.append(_prizesElements[i]->CreateFlareAnimation());
    // Ends at full scale and alpha, which the steps above had lowered.
    return std::move(all).onEnded([this] {
        for (const auto& element : _prizesElements) {
            element->rect().setScale(1);
            element->Group().setAlpha(1);
        }
    });
}

void TournamentsLeaderboardsPrizesContainer::ConfigureView() {
    constexpr float Margins = 8, FirstHeight = 117, OtherHeight = 106, WithoutAvatars = 4;
    const bool hasAvatars = Tournaments().AvatarController().HasAvatars();
    for (const auto& picture : _pictures) picture->SetHasAvatars(hasAvatars);

    const float y = (!core::ScreenUtils::IsTablet()     ? 12.f
                     : core::ScreenUtils::IsLandscape() ? 16.f
                                                        : 24.f) +
                    (hasAvatars ? 0 : WithoutAvatars);
    // The preferred width needs 359 + 2 * 8 = 375. In a parent 360 wide the podium is stretched
    // instead, with 8 left free at each side, and gets 344.
    const bool isNarrow = rect().parent()->width() < _preferredSize + 2 * Margins;
    rect().setAnchors({isNarrow ? 0 : 0.5f, 0}, {isNarrow ? 1 : 0.5f, 0});
    rect().setSizeDelta({isNarrow ? -2 * Margins : _preferredSize, rect().height()});
    rect().setAnchoredPosition({0, y});
    // The first place stands higher: 117 against 106, or 113 against 102 without avatars.
    for (const auto& element : _prizesElements)
        element->rect().setHeight((element == _prizesElements.front() ? FirstHeight : OtherHeight) -
                                  (hasAvatars ? 0 : WithoutAvatars));
}

void TournamentsLeaderboardsPrizesContainer::OnHide() {
    for (const auto& element : _prizesElements) element->Hide();
}

}  // namespace quillora::tournaments
