#pragma once

#include "engine/base/Event.h"
#include "modules/events_core/config/MasterConfig.h"

namespace quillora::events {

/// One running event of a type that is built on the toolkit.
class ICommonEventInstance {
public:
    virtual ~ICommonEventInstance() = default;

    virtual std::uint32_t EventId() const = 0;
    virtual bool IsLevelsValid() const = 0;
    virtual bool IsCanShowBanner() const = 0;
    /// Every package that its screen needs is there and valid.
    virtual bool IsCanShowFullUi() const = 0;

    /// Once, when its processor already knows it.
    virtual void Initialize() = 0;
    /// With every later configuration of the same id.
    virtual void UpdateConfig(const MasterConfigEvent& config) = 0;

    /// `IsCanShowFullUi` has become true.
    engine::Event<> CanShowFullUi;
};

}  // namespace quillora::events
