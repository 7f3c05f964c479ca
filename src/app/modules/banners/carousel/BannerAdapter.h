#pragma once

#include <functional>

#include "app/modules/banners/carousel/BannerContainer.h"

namespace quillora::app {

/// One kind of banner, as the controller sees it.
class IBannerAdapter : public BannerEvents {
public:
    virtual ~IBannerAdapter() = default;

    /// Its module is there and has something for this player.
    virtual bool Enabled() const = 0;
    /// Before the first show, no slot takes room.
    virtual void InitHide() = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    /// Where to scroll to for this kind; may be none.
    virtual BannerContainer* GetTargetBanner() = 0;
};

struct BannerData {
    std::uint32_t OrderPriority = 0, ShowPriority = 0;
    core::DateTime StartTime;
    std::function<core::DateTime()> StartDateTimeGetter;

    core::DateTime GetStartDateTime() const { return StartDateTimeGetter ? StartDateTimeGetter() : StartTime; }
};

/// A kind with only one banner, whose slot it is.
class BannerAdapter : public BannerContainer, public IBannerAdapter {
public:
    virtual void Initialize(BannerData data) { _data = std::move(data); }

    std::uint32_t OrderPriority() const override { return _data.OrderPriority; }
    core::DateTime StartEventDateTime() const override { return _data.GetStartDateTime(); }
    std::uint32_t GetShowPriority(app::BannerTypeFlag) const override { return _data.ShowPriority; }
    void InitHide() override { object().setActive(false); }
    BannerContainer* GetTargetBanner() override { return this; }

private:
    BannerData _data;

    REFLECT(BannerAdapter, (BannerContainer))
};

}  // namespace quillora::app
