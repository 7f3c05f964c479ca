#pragma once

#include "core/time/DateTime.h"
#include "platform/utils/NimboUtils.h"

namespace quillora::widgets {

/// What the rate-us rules need of the device.
class INativeRateUsProvider {
public:
    virtual ~INativeRateUsProvider() = default;
    // How long ago the game last hung or crashed; zero for never.
    virtual core::TimeSpan GetLastAnrDateTime() = 0;
    virtual core::TimeSpan GetLastCrashDateTime() = 0;
    /// The store's own question; nobody learns the answer.
    virtual void ShowRateDialog(int delayMilliseconds) = 0;
    /// Whether it has opened.
    virtual bool OpenAppInPlayStore() = 0;
};

/// For a device without a store, and the base of the others.
class NativeRateUsProviderMock : public INativeRateUsProvider {
public:
    explicit NativeRateUsProviderMock(engine::Ref<platform::INimboUtils> utils) : _utils(std::move(utils)) {}

    core::TimeSpan GetLastAnrDateTime() override;
    core::TimeSpan GetLastCrashDateTime() override;
    void ShowRateDialog(int) override {}
    bool OpenAppInPlayStore() override { return true; }

private:
    engine::Ref<platform::INimboUtils> _utils;
};

class NativeRateUsProviderAndroid : public NativeRateUsProviderMock {
public:
    using NativeRateUsProviderMock::NativeRateUsProviderMock;
    void ShowRateDialog(int delayMilliseconds) override;
    bool OpenAppInPlayStore() override;
};

class NativeRateUsProviderIos : public NativeRateUsProviderMock {
public:
    using NativeRateUsProviderMock::NativeRateUsProviderMock;
    bool OpenAppInPlayStore() override;
};

}  // namespace quillora::widgets
