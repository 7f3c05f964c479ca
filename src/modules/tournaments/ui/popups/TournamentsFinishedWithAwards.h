/*
 * Declares the award popups: the settings that open them, the configurator that sizes their card,
 * a common base and its two variants. The base owns the pager, the texts and the current page, and
 * asks its subclass for the analytics type, the text keys, the description of an award and the
 * reaction to the main button. Subclasses read the settings and the pager through protected
 * accessors, and close through Close, which also plays the click.
 */
#pragma once

#include "engine/ui/Canvas.h"
#include "modules/common/pages/Pager.h"
#include "modules/common/popups/PopupScaler.h"
#include "modules/common/popups/PopupVcBase.h"
#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/ui/UiSettings.h"
#include "modules/tournaments/ui/popups/TournamentsAwardPages.h"

namespace quillora::tournaments {

struct TournamentAwardsPopUpSettings {
    engine::Ref<TournamentEvent> Tournament;
    std::vector<std::uint32_t> Awards;  ///< medals or avatars; each gets a page
    // One template serves all entries of Awards, so they have to be of the one kind that this page
    // can load.
    engine::TemplateOf<TournamentsAwardPageBaseView> Page;
    std::string Placement;
    bool OverrideSorting = false;
    int SortingOrder = 0;
    std::function<void()> OnClose;
    // May be empty; the avatar popup tests it before the call.
    std::function<void(std::uint32_t)> OnAvatarApply;  ///< for avatars
};

/// Makes the card as high as its texts need it.
class TournamentsFinishedWithAwardsLayoutConfigurator : public modules::PopupScaler {
public:
    // Numbers of lines as laid out. The defaults of 1 add no height.
    struct Lines {
        int Title = 1, Description = 1;
    };
    void Configure(Lines lines, bool hasPaginator);

private:
    engine::Ref<engine::RectTransform> _scrollViewRt, _descriptionRt;
    // The height for each line after the first, and the scroll view's distance from the top under
    // a title of one line.
    float _additionalHeightForEveryLine = 20, _scrollViewDefaultOffsetTop = 60;
    // The two offsets differ by 28, and so do the two heights below: with these defaults the card
    // grows by as much as the paginator shifts the description. Change both pairs together.
    float _descriptionOffsetWithPaginator = 84, _descriptionOffsetWithoutPaginator = 56;
    float _contentHeightWithPaginator = 458, _contentHeightWithoutPaginator = 430;

    REFLECT(TournamentsFinishedWithAwardsLayoutConfigurator, (modules::PopupScaler), _scrollViewRt, _descriptionRt,
            _additionalHeightForEveryLine, _scrollViewDefaultOffsetTop, _descriptionOffsetWithPaginator,
            _descriptionOffsetWithoutPaginator, _contentHeightWithPaginator, _contentHeightWithoutPaginator)
};

/// The player has won: one page for each award. The back key leads to the page before, but doesn't close the popup.
class TournamentsFinishedWithAwards : public modules::PopupVcBase, public ui::IOpen<TournamentAwardsPopUpSettings> {
public:
    std::string ScreenId() const override { return "tournaments_finish_awards"; }
    void Open(const TournamentAwardsPopUpSettings& settings) override;

protected:
    struct Texts {
        std::string Title, Next, Done;  ///< their keys
    };
    virtual TournamentsAnalytics::PopupType PopupType() const = 0;
    virtual Texts GetTexts() const = 0;
    /// Below that award.
    virtual std::string Description(std::uint32_t award) const = 0;
    // True comes from the pager's Done button, false from its Next button.
    virtual void OnMainButton(bool isLastPage) = 0;
    void Report(TournamentsAnalytics::CloseAction action) const;
    void Close();

    // An override has to call this one too, or the pager's buttons and the escape key stay
    // unconnected.
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void ShowLogic(std::function<void()> onComplete) override;
    // Leaves Settings() empty, with a null Tournament.
    void AfterRealHide() override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;

    // A reference to the member itself: its content is replaced by the next Open and emptied after
    // hiding.
    const TournamentAwardsPopUpSettings& Settings() const { return _settings; }
    modules::Pager& Pager() const { return *_pager; }

private:
    void ShowPages(int page);
    void ShowTexts();
    void OnPageChanged(int page);

    engine::Ref<engine::Canvas> _windowCanvas;
    engine::Ref<modules::Pager> _pager;
    engine::Ref<engine::Label> _titleText, _descriptionText;
    engine::Ref<TournamentsFinishedWithAwardsLayoutConfigurator> _layoutConfigurator;

    TournamentAwardsPopUpSettings _settings;
    // Counts from 0. Kept beside the pager's own index so that a change can be compared with the
    // page before it, and a rotation can return to it.
    int _page = 0;
    engine::Subscriptions _input;

    REFLECT(TournamentsFinishedWithAwards, (modules::PopupVcBase), _windowCanvas, _pager, _titleText, _descriptionText,
            _layoutConfigurator)
};

// Pages through the medals with Next; the last page's button collects them all and closes.
class TournamentsFinishedWithMedals : public TournamentsFinishedWithAwards {
protected:
    TournamentsAnalytics::PopupType PopupType() const override {
        return TournamentsAnalytics::PopupType::tr_event_reward;
    }
    Texts GetTexts() const override {
        return {"tournaments_finished_title", "tournaments_finished_btn_next", "tournaments_finished_btn_ok"};
    }
    std::string Description(std::uint32_t medal) const override;
    void OnMainButton(bool isLastPage) override;

    REFLECT(TournamentsFinishedWithMedals, (TournamentsFinishedWithAwards))
};

/// Each avatar can be worn at once, or left for later.
class TournamentsFinishedWithAvatars : public TournamentsFinishedWithAwards {
protected:
    TournamentsAnalytics::PopupType PopupType() const override {
        return TournamentsAnalytics::PopupType::tr_avatar_reward;
    }
    Texts GetTexts() const override {
        // Next and Done share a key, because the main button applies the shown avatar on the last
        // page just as on the others.
        return {"tournaments_finished_avatar_title", "tournaments_finished_avatar_btn_apply",
                "tournaments_finished_avatar_btn_apply"};
    }
    // The same text for all avatars, so the id isn't needed.
    std::string Description(std::uint32_t) const override {
        return widgets::Translate("tournaments_finished_avatar_description");
    }
    void OnMainButton(bool isLastPage) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    engine::Ref<engine::Button> _additionalButton;
    engine::Subscription _later;

    REFLECT(TournamentsFinishedWithAvatars, (TournamentsFinishedWithAwards), _additionalButton)
};

}  // namespace quillora::tournaments
