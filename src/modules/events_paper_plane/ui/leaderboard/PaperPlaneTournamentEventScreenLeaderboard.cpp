/*
 * Shows the event's players as a list whose rows fetch their own content. The board keeps the
 * users, medals and looks, and gives the list just a count and two indices. A row finds the board
 * among its parents and asks it for the user, badge and fonts. A theme change refreshes the list
 * from what the board has kept.
 */
#include "modules/events_paper_plane/ui/leaderboard/PaperPlaneTournamentEventScreenLeaderboard.h"

#include "modules/common/text/LabelText.h"
#include "ui/widgets/players/PlayerNames.h"

namespace quillora::paper_plane {

using Board = PaperPlaneTournamentEventScreenLeaderboard;
using Row = PaperPlaneTournamentEventScreenLeaderboardEntry;

void Board::Show(const PaperPlaneLooks& looks, const PaperPlaneTournamentEventProgressProvider& progress) {
    _looks = &looks;
    // The rows read the users, medals and looks through the board, so these are set before the
    // list is shown.
    _users = progress.GetUserDataList();
    _medals = looks.Load<PaperPlaneTournamentMedalSettings>(&PaperPlaneLooks::Paths::MedalSettingsPath);
    _themeChanges = {looks.ThemeChanged().subscribe(this, [this] { _list->Refresh(); })};
    const auto player = progress.GetPlayerData();
    const int seen = progress.Progress().LastSeenPlayerIndex;
    // A player without data becomes -1, and a negative last seen index becomes an empty optional.
    _list->Show({.Count = static_cast<int>(_users.size()),
                 .Player = player ? player->PlaceIndex : -1,
                 .Seen = seen < 0 ? std::nullopt : std::optional(seen)});
    _list->ShowPlayer();
}

modules::PlaceBadge::Look Board::LookOf(int place) const {
    modules::PlaceBadge::Look look{.Place = place};
    // Before Show, or without medal settings, the badge gets its place and nothing else.
    if (!_medals || !_looks) return look;
    const MedalData* medal = _medals->TryGetMedalData(place);
    if (medal) look.Medal = medal->MedalIcon;
    look.TextColor = _looks->Theme().Color(medal ? medal->TextColorKey : _medals->PlaceTextColorKeyDefault);
    return look;
}

std::string Board::NameOfPlayer() const {
    return _looks ? _looks->Text("um_ppt_me") : "";
}

void Board::ApplyFont(engine::Label& label, bool useCustomFont) const {
    auto* localized = label.get<localization::LocalizedTmpFont>();
    if (!localized || !_looks) return;
    localized->Start();
    if (const auto* font = _looks->GetFont(localized->ProjectFontStyle(), useCustomFont)) label.setFont(font->Asset);
}

const Board& Row::Board() const {
    // The row has to sit below a board in the object tree.
    return *getInParents<PaperPlaneTournamentEventScreenLeaderboard>();
}

void Row::Show(const Entry& entry) {
    const auto& board = Board();
    const LeaderboardUserData& user = board.UserAt(entry.Competitor);
    _place->Show(board.LookOf(entry.Place));
    _activeBackground->setActive(entry.IsPlayer);
    _divider->setActive(entry.HasDivider);
    const bool isBold = entry.IsPlayer || board.HasMedal(entry.Place);
    for (const auto& label : {_nameText, _scoreText})
        label->setStyle(isBold ? engine::Label::Style::Bold : engine::Label::Style::Normal);
    // Asks for the custom font everywhere except for the name in the player's own row, which is a
    // translated text.
    for (engine::Label* label : object().allInChildren<engine::Label>())
        board.ApplyFont(*label, !entry.IsPlayer || label != _nameText.get());
    SetScore(user.Score, user.Score);
    if (entry.IsPlayer) {
        _nameText->setRightToLeft(false);  // it may have had another player's name
        modules::ShowShaped(*_nameText, board.NameOfPlayer());
    } else {
        widgets::ShowName(*_nameText, user.Username);
    }
}

void Row::SetScore(std::uint32_t current, std::uint32_t max) {
    widgets::ShowText(*_scoreText, std::to_string(current));

    // From the right: the planes, their picture, and what is left is the name's.
    const float right = -_scoreText->rect().anchoredPosition().x;  // it hangs by that edge, mirrored or not
    // Measured with max, so that the name doesn't shift while the number counts up. With the text
    // 10 from the edge, max 50 wide and the default paddings, score is 10 + 50 + 4 = 64. A picture
    // 30 wide with its pivot in the middle goes to -79, and the name ends at -64 - 30 - 24 = -118.
    const float score = right + _scoreText->preferredSize(std::to_string(max)).x + _scoreImagePadding;
    _scoreImageRt->setAnchoredPosition(
        {-score - _scoreImageRt->width() * (1 - _scoreImageRt->pivot().x), _scoreImageRt->anchoredPosition().y});
    engine::RectTransform& name = _nameText->rect();
    name.setOffsetMax({-score - _scoreImageRt->width() - _nameRtAdditionalPaddingRight, name.offsetMax().y});
}

engine::Motion Row::ChangePlace(int place, bool fromNothing) {
    return _place->FadeTo(Board().LookOf(place), fromNothing);
}

}  // namespace quillora::paper_plane
