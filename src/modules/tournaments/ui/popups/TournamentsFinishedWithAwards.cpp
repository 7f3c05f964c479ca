/*
 * Runs the popups that hand over won medals or avatars, one pager page for each award. Open stores
 * the settings, ShowLogic builds the pages, and each change of page rewrites the texts and fits
 * the card to their line counts. The pager's buttons end in OnMainButton, where medals and avatars
 * differ: medals are collected together on the last page, avatars are applied one by one. The
 * settings stay until AfterRealHide empties them, so code that can run later checks Tournament
 * first.
 */
#include "modules/tournaments/ui/popups/TournamentsFinishedWithAwards.h"

#include "engine/base/WhileAlive.h"
#include "modules/common/text/LabelText.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::tournaments {

using A = TournamentsAnalytics;

// The base heights already include one line of each text. With the default numbers, a paginator,
// two title lines and three description lines, the title adds 20 and the description 40: the
// scroll view's top goes to -80 and the card's height to 458 + 20 + 40 = 518.
void TournamentsFinishedWithAwardsLayoutConfigurator::Configure(Lines lines, bool hasPaginator) {
    const auto extra = [this](int count) {
        // An empty label may report no lines; without the lower bound it would shrink the card.
        return _additionalHeightForEveryLine * static_cast<float>(std::max(count - 1, 0));
    };
    _descriptionRt->setAnchoredPosition(
        {_descriptionRt->anchoredPosition().x,
         hasPaginator ? _descriptionOffsetWithPaginator : _descriptionOffsetWithoutPaginator});
    // Just the title pushes the scroll view down; extra description lines make the card higher but
    // leave this offset alone.
    _scrollViewRt->setOffsetMax({_scrollViewRt->offsetMax().x, -_scrollViewDefaultOffsetTop - extra(lines.Title)});
    _popupRt->setHeight((hasPaginator ? _contentHeightWithPaginator : _contentHeightWithoutPaginator) +
                        extra(lines.Title) + extra(lines.Description));
}

void TournamentsFinishedWithAwards::Open(const TournamentAwardsPopUpSettings& settings) {
    _settings = settings;
    A::TournamentScreen(settings.Tournament->Name(), PopupType(), settings.Placement);
}

void TournamentsFinishedWithAwards::ShowLogic(std::function<void()> onComplete) {
    PopupVcBase::ShowLogic(std::move(onComplete));
    PlaceAmongCanvases(*_windowCanvas, _settings);
    ShowPages(0);
}

void TournamentsFinishedWithAwards::ShowTexts() {
    modules::ShowTranslated(*_titleText, GetTexts().Title);
    modules::ShowWritten(*_descriptionText, Description(_settings.Awards.at(_page)));
    // The line counts are read back from the labels, so both texts must be written before this
    // call. The paginator counts as present from two awards on.
    _layoutConfigurator->Configure({.Title = static_cast<int>(_titleText->lines().size()),
                                    .Description = static_cast<int>(_descriptionText->lines().size())},
                                   _settings.Awards.size() > 1);
}

// Awards must not be empty, since ShowTexts reads the entry at this page with at(), which throws
// when out of range.
void TournamentsFinishedWithAwards::ShowPages(int page) {
    _page = page;
    // Comes first because line breaks depend on the width, and the pager is given the same width
    // below.
    _layoutConfigurator->ConfigureWidth(&rect());
    ShowTexts();

    modules::SliderContent content{
        .Pages = std::vector(_settings.Awards.size(), engine::TemplateOf<modules::SliderPage>(_settings.Page.asset())),
        .Translation = [](const std::string&) { return modules::PageText(); }};
    // The ids stay std::uint32_t, the exact type that the award page casts its data back to.
    for (const std::uint32_t award : _settings.Awards) content.SpecificObjects.emplace_back(award);
    const auto text = [](const std::string& key) { return widgets::Shaped(widgets::Translate(key)); };
    _pager->SetButtonTexts(text(GetTexts().Next), text(GetTexts().Done));
    _pager->Show(content, _layoutConfigurator->Width(), page);
}

void TournamentsFinishedWithAwards::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    PopupVcBase::OnOrientationChanged(orientation);
    // Rebuilds for the new width but stays on the page the player had reached. After hiding there
    // is no tournament left to show.
    if (IsShown() && _settings.Tournament) ShowPages(_page);
}

void TournamentsFinishedWithAwards::OnSubscribe() {
    _pager->Subscribe();
    _input = {_pager->NextPressed.subscribe(this, [this] { OnMainButton(false); }),
              _pager->DonePressed.subscribe(this, [this] { OnMainButton(true); }),
              _pager->Stepped.subscribe(this, &PlayClick),
              _pager->PageChanged.subscribe(this, &TournamentsFinishedWithAwards::OnPageChanged)};
    Manager().SetOnEscape([this] { _pager->MoveToPreviousSlide(); });
}

void TournamentsFinishedWithAwards::OnUnsubscribe() {
    _pager->Unsubscribe();
    _input.end();
}

void TournamentsFinishedWithAwards::OnPageChanged(int page) {
    // _page must change before ShowTexts, which reads it. ShowPages has already set it when it
    // starts the pager, so an event for that same page is neither redrawn nor reported.
    const int from = std::exchange(_page, page);
    if (page == from || !_settings.Tournament) return;
    ShowTexts();
    // Reports the page that was left, counted from 1: going from index 0 to 1 sends Continue with
    // step 1, going from 2 to 1 sends back with step 3.
    A::TournamentScreenActionWithStep(_settings.Tournament->Name(), PopupType(),
                                      from < page ? A::CloseAction::Continue : A::CloseAction::back, from + 1);
}

void TournamentsFinishedWithAwards::Report(A::CloseAction action) const {
    if (_settings.Tournament) A::TournamentScreenAction(_settings.Tournament->Name(), PopupType(), action);
}

void TournamentsFinishedWithAwards::Close() {
    PlayClick();
    Manager().Back();
}

void TournamentsFinishedWithAwards::AfterRealHide() {
    _pager->Clear();
    // Empties the settings now and runs OnClose a frame later, so if the callback opens this popup
    // again, the new settings aren't wiped.
    CallInNextFrame(std::exchange(_settings, {}).OnClose);
}

std::string TournamentsFinishedWithMedals::Description(std::uint32_t medal) const {
    const TournamentEvent& tournament = *Settings().Tournament;
    // The achievement that carries this medal decides which place is named: the total one for
    // total_score, the best one for other types.
    const auto won = std::ranges::find(tournament.Achievements(), medal, &AchievementInfo::AwardResourceId);
    const bool isTotal = won->Type == LeaderboardType::total_score;
    const auto places = tournament.GetPlaces();
    return modules::Translated(
        "tournaments_finished_description",
        widgets::Translate(isTotal ? "tournaments_widget_total_score" : "tournaments_widget_best_score"),
        isTotal ? places.Total : places.Best);
}

void TournamentsFinishedWithMedals::OnMainButton(bool isLastPage) {
    // Moving between pages is reported by OnPageChanged; collect is sent once, for all medals
    // together.
    if (!isLastPage) return;
    Report(A::CloseAction::collect);
    Close();
}

void TournamentsFinishedWithAvatars::OnMainButton(bool isLastPage) {
    // Unlike medals, this runs on every press: three avatars applied in turn make three calls and
    // three reports.
    if (Settings().OnAvatarApply) Settings().OnAvatarApply(Settings().Awards[Pager().CurrentIndex()]);
    Report(A::CloseAction::apply_avatar);
    if (isLastPage) Close();
}

void TournamentsFinishedWithAvatars::OnSubscribe() {
    TournamentsFinishedWithAwards::OnSubscribe();
    _later = _additionalButton->onClick.subscribe(this, [this] {
        Report(A::CloseAction::later_avatar);
        // With three pages, index 1 gives 2 < 3 and moves on, while index 2 gives 3 < 3 and
        // closes.
        Pager().CurrentIndex() + 1 < Pager().PagesCount() ? Pager().MoveToNextSlide() : Close();
    });
}

void TournamentsFinishedWithAvatars::OnUnsubscribe() {
    TournamentsFinishedWithAwards::OnUnsubscribe();
    // _later isn't part of the base's _input, so the base can't end it.
    _later.end();
}

}  // namespace quillora::tournaments
