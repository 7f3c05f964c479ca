/*
 * Shares one paged popup between the tutorial and the reward kind. Open calls BeginPages, which
 * takes the page templates out of the particular settings and passes the rest on to BeginWith.
 * Each kind's Fill then calls ShowPages and gives the height to a scaler of its own type, which is
 * why the scaler is kept in the derived class.
 */
#pragma once

#include "modules/common/pages/Pager.h"
#include "modules/events_core/ui/popups/CommonEventCorePopupVcBase.h"
#include "modules/events_core/ui/popups/PopupScalers.h"

namespace quillora::events {

/// A row of pages that only the button on the last one closes; the back key turns back a page.
class CommonPagedPopupVcBase : public CommonEventCorePopupVcBase {
protected:
    // A template because each kind lists pages of another type, while BeginWith sees only the
    // common base of the settings. The pages must therefore be gathered here.
    template <class Settings>
    void BeginPages(const Settings& settings, modules::PopupScaler& scaler) {
        // Otherwise a second opening would add its pages to those of the first.
        _pages.clear();
        for (const auto& page : settings.PagesPrefabs) _pages.emplace_back(page.asset());
        BeginWith(settings, scaler);
    }
    /// Answers the height of the tallest.
    float ShowPages(float pageWidth);
    // Comes from the pager, so it tells of the new pages only after ShowPages.
    int PagesCount() const { return _pager->PagesCount(); }

private:
    void BeginWith(const CommonPagedPopupSettings& settings, modules::PopupScaler& scaler);
    void OnInit() override;
    void Clear() override { _pager->Clear(); }
    void OnSubscribe() override;
    void OnUnsubscribe() override;

    engine::Ref<modules::Pager> _pager;

    // The common part alone: the prefabs of the derived settings are cut off in the copy and live
    // on in _pages.
    CommonPagedPopupSettings _settings;
    std::vector<engine::TemplateOf<modules::SliderPage>> _pages;

    REFLECT(CommonPagedPopupVcBase, (CommonEventCorePopupVcBase), _pager)
};

/// How an event is played.
class CommonTutorialPopupVc : public CommonPagedPopupVcBase, public ui::IOpen<CommonTutorialPopupSettings> {
public:
    void Open(const CommonTutorialPopupSettings& settings) override { BeginPages(settings, *_scaler); }

private:
    std::string DefaultScreenId() const override { return "events_tutorial_common"; }
    void Fill() override;

    engine::Ref<modules::TutorialPopupScaler> _scaler;

    REFLECT(CommonTutorialPopupVc, (CommonPagedPopupVcBase), _scaler)
};

/// What an event has given.
class CommonRewardPopupVc : public CommonPagedPopupVcBase, public ui::IOpen<CommonRewardPopupSettings> {
public:
    void Open(const CommonRewardPopupSettings& settings) override { BeginPages(settings, *_scaler); }

private:
    std::string DefaultScreenId() const override { return "events_reward_common"; }
    void Fill() override;

    engine::Ref<CommonRewardPopupScaler> _scaler;

    REFLECT(CommonRewardPopupVc, (CommonPagedPopupVcBase), _scaler)
};

}  // namespace quillora::events
