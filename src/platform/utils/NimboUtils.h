/*
 * Sets out what the program may ask of the device as an interface, and declares the class that
 * answers here. Direct questions, such as the screen size or the free disk space, return a value,
 * while the rating dialog, the notification request and the two identifiers report through events
 * that the object owns. NimboUtils keeps the status bar's style and visibility as fields and reads
 * them back without asking the device. Several of its answers are constants written in this
 * header. The struct at the end works on top of the interface and turns the language list into
 * text.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/di/Initialize.h"
#include "core/log/Tag.h"
#include "engine/base/Math.h"

namespace quillora::platform {

enum class StatusBarStyle { Default, Light, Dark };
// The list repeats the enumerators, so a new style has to be added in both places.
ENUM_NAMES(StatusBarStyle, Default, Light, Dark)

enum class RateDialogState { shown, closed, rated, canceled };
ENUM_NAMES(RateDialogState, shown, closed, rated, canceled)

enum class HapticType {
    // Counting starts at 1 and reaches 7 for Selection, so a zeroed value names no type, and a
    // type put in the middle would shift the numbers after it.
    Notification_Success = 1,
    Notification_Warning,
    Notification_Failure,
    Impact_Light,
    Impact_Medium,
    Impact_Heavy,
    Selection
};

/// One of the languages that the device's owner prefers. Any part may be empty.
struct Language {
    // Script is declared after Variant, though a text without a variant shows it third:
    // "zh_CN_Hans" has Code "zh", Country "CN", an empty Variant and Script "Hans".
    std::string Code, Country, Variant, Script;
    /// "en_US", "zh_CN_Hans".
    std::string ToString() const;

    REFLECT(Language, (), Code, Country, Variant, Script)
};

/// What only the device can do or tell. The rating dialog and the request for notifications answer with events.
class INimboUtils : public virtual core::IVInitialize {
public:
    /// Whether the status bar was shown, not hidden, when last asked for.
    virtual bool IsStatusBarShowLastInvoke() const = 0;
    virtual StatusBarStyle StatusBar() const = 0;
    /// `Default` changes nothing.
    virtual void SetStatusBar(StatusBarStyle style) = 0;
    virtual engine::Event<RateDialogState>& RateDialogStateChanged() = 0;
    /// Whether the player allows notifications.
    virtual engine::Event<bool>& RequestForNotificationsResult() = 0;
    virtual engine::Event<const std::string&>& AdidUpdated() = 0;
    virtual engine::Event<const std::string&>& RemoteNotificationsTokenUpdated() = 0;
    virtual std::string GetRemoteNotificationsToken() = 0;
    /// False when the dialog will not be shown.
    virtual bool ShowRateDialog(int delayMilliseconds) = 0;
    virtual void ShowStatusBar() = 0;
    virtual void HideStatusBar() = 0;
    virtual void SetActiveScreenToModule(const std::string& screenId, bool toLowerCase) = 0;
    virtual bool IsHapticSupported() = 0;
    virtual void Haptic(HapticType type) = 0;
    virtual std::int64_t SecondsFromLastAnr() = 0;
    virtual std::int64_t SecondsFromLastFreezing() = 0;
    virtual std::int64_t SecondsFromLastCrash() = 0;
    /// The preferred one first.
    virtual std::vector<Language> GetDevicePreferredLanguages() = 0;
    virtual void RequestPermissionForNotifications() = 0;
    virtual void RegisterForRemoteNotifications() = 0;
    virtual engine::Vec2i GetScreenSizePoints() = 0;
    virtual void ShareImage(const std::string& imagePath, engine::Vec2 topLeftViewportOffset,
                            engine::Vec2 viewportSize) = 0;
    virtual std::int64_t GetAvailableDiskMemoryBytes() = 0;
    virtual std::int64_t GetAvailableDiskCapacityBytes() = 0;
    virtual bool IsStreamMute(int streamType) = 0;
    virtual int GetStreamVolume(int streamType) = 0;
    virtual std::string GetAdjustDeeplink() = 0;
    virtual std::string GetAdjustId() = 0;

    REFLECT(INimboUtils, (core::IVInitialize))
};

class NimboUtils : public core::VInitializeBase, public INimboUtils {
public:
    static inline const log::Tag Tag{"[utils]"};

    NimboUtils();
    /// Once; later calls do nothing.
    void Initialize() override;

    bool IsStatusBarShowLastInvoke() const override { return _isStatusBarShown; }
    StatusBarStyle StatusBar() const override { return _statusBarStyle; }
    void SetStatusBar(StatusBarStyle style) override;
    // Hands out the member itself, not a copy, so handlers subscribe on this object and the
    // reference is good only while the object lives.
    engine::Event<RateDialogState>& RateDialogStateChanged() override { return _rateDialogStateChanged; }
    engine::Event<bool>& RequestForNotificationsResult() override { return _requestForNotificationsResult; }
    engine::Event<const std::string&>& AdidUpdated() override { return _adidUpdated; }
    engine::Event<const std::string&>& RemoteNotificationsTokenUpdated() override {
        return _remoteNotificationsTokenUpdated;
    }
    std::string GetRemoteNotificationsToken() override;
    bool ShowRateDialog(int delayMilliseconds) override;
    void ShowStatusBar() override;
    void HideStatusBar() override;
    void SetActiveScreenToModule(const std::string& screenId, bool toLowerCase) override;
    // Haptic has an empty body to match, so calling it without asking first changes nothing.
    bool IsHapticSupported() override { return false; }
    void Haptic(HapticType) override {}
    std::int64_t SecondsFromLastAnr() override;
    // A constant, and below zero: a test such as "less than 60 seconds ago" holds for -1, so a
    // caller has to rule out negative values first.
    std::int64_t SecondsFromLastFreezing() override { return -1; }
    std::int64_t SecondsFromLastCrash() override;
    std::vector<Language> GetDevicePreferredLanguages() override;
    void RequestPermissionForNotifications() override;
    void RegisterForRemoteNotifications() override {}
    engine::Vec2i GetScreenSizePoints() override;
    void ShareImage(const std::string&, engine::Vec2, engine::Vec2) override {}
    std::int64_t GetAvailableDiskMemoryBytes() override;
    // Memory and capacity get the same number here, so comparing the two tells a caller nothing.
    std::int64_t GetAvailableDiskCapacityBytes() override { return GetAvailableDiskMemoryBytes(); }
    bool IsStreamMute(int streamType) override;
    int GetStreamVolume(int streamType) override;
    std::string GetAdjustDeeplink() override { return {}; }
    std::string GetAdjustId() override { return {}; }

protected:
    void OnInitialize() override;

private:
    void ApplyStatusBarStyle();
    void OnNativeMessage(const std::string& message, const std::string& data);

    StatusBarStyle _statusBarStyle = StatusBarStyle::Default;
    // The starting value reads as hidden.
    bool _isStatusBarShown = false;
    engine::Event<RateDialogState> _rateDialogStateChanged;
    engine::Event<bool> _requestForNotificationsResult;
    // Handlers receive a reference to the text, so one that needs it after the call should keep a
    // copy.
    engine::Event<const std::string&> _adidUpdated, _remoteNotificationsTokenUpdated;

    REFLECT(NimboUtils, (core::VInitializeBase, INimboUtils))
};

/// The languages in their older text form, which always has three parts: "en_US_".
struct NimboUtilsObsoleteExtensions {
    // Takes the interface, so it works with whatever implementation the caller passes in.
    static std::vector<std::string> GetPreferredLanguages(INimboUtils& utils);
    /// Of the first language; empty when the device names none.
    static std::string GetLocalizationCode(INimboUtils& utils);
};

}  // namespace quillora::platform
