/*
 * Holds what a game configures for its live events: service addresses and time limits, the catalog
 * of windows, widget prefabs and a place for avatars. EventCoreSettingsScriptable joins these
 * parts and hands them out. The network part picks its addresses by a virtual target, so a derived
 * class can switch them all at once. The scene part stores only the framework's popups itself;
 * requests for other windows go on to a processor given at run time, and until one is set they
 * come back null.
 */
#pragma once

#include "engine/assets/Template.h"
#include "ui/framework/templates/UiSceneSettingsBase.h"
#include "ui/widgets/standard/NimboBaseWidgetController.h"
#include "ui/widgets/standard/NimboPromoWidgetContent.h"
#include "ui/widgets/wallets/NimboRewardBadgeBehaviour.h"
#include "ui/widgets/wallets/NimboWalletChipsBehaviour.h"

namespace quillora::events {

enum class EventsCoreTarget { Release, Develop, Stage };
// Lists the enumerators a second time, so a new target must be added here as well, and to
// OfTarget, which otherwise gives it the release address.
ENUM_NAMES(EventsCoreTarget, Release, Develop, Stage)

class EventCoreSettingsNetworkScriptable : public engine::Settings {
public:
    /// A shipped game talks to the release service, whatever its asset says.
    virtual EventsCoreTarget Target() const { return EventsCoreTarget::Release; }
    // In seconds.
    int TimeoutConfig() const { return _timeoutConfig; }
    int TimeoutPackage() const { return _timeoutPackage; }
    std::string ConfigUrl() const { return OfTarget(_configUrlRelease, _configUrlDevelop, _configUrlStage); }
    std::string CdnUrl() const { return OfTarget(_cdnUrlRelease, _cdnUrlDevelop, _cdnUrlStage); }

private:
    // The config and CDN addresses both pass through here and so come from the same target.
    // Release is what remains when neither other target matches: with this class's own Target()
    // both comparisons fail and the first argument comes back.
    std::string OfTarget(const std::string& release, const std::string& develop, const std::string& stage) const {
        return Target() == EventsCoreTarget::Stage ? stage : Target() == EventsCoreTarget::Develop ? develop : release;
    }

    EventsCoreTarget _target = EventsCoreTarget::Release;
    // The defaults are 15 seconds for a config and 180, three minutes, for a package.
    int _timeoutConfig = 15, _timeoutPackage = 180;
    std::string _configUrlRelease, _cdnUrlRelease, _configUrlDevelop, _cdnUrlDevelop, _configUrlStage, _cdnUrlStage;

    REFLECT(EventCoreSettingsNetworkScriptable, (engine::Settings), _target, _timeoutConfig, _timeoutPackage,
            _configUrlRelease, _cdnUrlRelease, _configUrlDevelop, _cdnUrlDevelop, _configUrlStage, _cdnUrlStage)
};

/// Finds the windows of the event whose screen is current. Implemented by something tracked.
class IEventsUiSceneSettingsProcessor {
public:
    virtual ~IEventsUiSceneSettingsProcessor() = default;
    // The look-ups return plain pointers that EventCoreSettingsSceneScriptable passes on
    // unchanged, so a null from an implementation reaches whoever asked the catalog.
    virtual engine::Template* GetViewController(const engine::TypeInfo& type, bool isTablet) const = 0;
    virtual engine::Template* GetView(const engine::TypeInfo& type, bool isTablet,
                                      ui::NimboScreenOrientation orientation) const = 0;
    virtual engine::Template* GetPrefab(const engine::TypeInfo& type, bool isTablet) const = 0;
};

/// The catalog of windows that a scene lists for the live events. It answers with what its processor finds.
class EventCoreSettingsSceneScriptable : public ui::UiSceneSettingsBase {
public:
    using Windows = std::vector<engine::LazyRef<engine::Template>>;

    // The framework's own popups.
    const Windows& VcsPhone() const { return _vcsPhone; }
    const Windows& VcsTablet() const { return _vcsTablet; }
    // Passing an empty ref takes the processor away again, and the look-ups go back to answering
    // null.
    void SetProcessor(engine::Ref<IEventsUiSceneSettingsProcessor> processor) { _processor = std::move(processor); }

    // The processor is tested on each call, so a window may be asked for before SetProcessor has
    // run.
    Template* GetViewController(const engine::TypeInfo& type, bool isTablet) const override {
        return _processor ? _processor->GetViewController(type, isTablet) : nullptr;
    }
    Template* GetView(const engine::TypeInfo& type, bool isTablet,
                      ui::NimboScreenOrientation orientation) const override {
        return _processor ? _processor->GetView(type, isTablet, orientation) : nullptr;
    }
    Template* GetPrefab(const engine::TypeInfo& type, bool isTablet) const override {
        return _processor ? _processor->GetPrefab(type, isTablet) : nullptr;
    }
    // The catalog has no table by type to put a replacement into, so all three replacements change
    // nothing and answer false.
    bool ReplacePrefab(const engine::TypeInfo&, Template&, bool) override { return false; }
    bool ReplaceViewController(const engine::TypeInfo&, Template&, bool) override { return false; }
    bool ReplaceView(const engine::TypeInfo&, Template&, bool) override { return false; }
    // These lists don't ask the processor, so they are empty even when it can find windows one by
    // one.
    Templates GetAllVc(bool) const override { return {}; }
    Templates GetAllView(bool) const override { return {}; }
    Templates GetAllPrefabs(bool) const override { return {}; }

private:
    Windows _vcsPhone, _vcsTablet;
    // Not named in REFLECT below, unlike the two lists: it is a link made at run time through
    // SetProcessor.
    engine::Ref<IEventsUiSceneSettingsProcessor> _processor;

    REFLECT(EventCoreSettingsSceneScriptable, (ui::UiSceneSettingsBase), _vcsPhone, _vcsTablet)
};

class EventCoreSettingsUiScriptable : public engine::Settings {
public:
    std::uint32_t SystemId = 0;  ///< in the ids of the events' widgets
    bool IsOverrideSorting = false, IsOverrideParticlesSortingLayer = false;
    int SortingIndex = 0, ParticlesSortingLayer = 0;
    engine::TemplateOf<widgets::NimboBaseWidgetController> BaseWidgetPrefab;
    engine::TemplateOf<widgets::NimboPromoWidgetContent> PromoWidgetContentPrefab;
    engine::TemplateOf<widgets::NimboWalletChipsBehaviour> WalletChipsPrefab;
    engine::TemplateOf<widgets::NimboRewardBadgeBehaviour> RewardBadgePrefab;

    REFLECT(EventCoreSettingsUiScriptable, (engine::Settings), SystemId, IsOverrideSorting, SortingIndex,
            IsOverrideParticlesSortingLayer, ParticlesSortingLayer, BaseWidgetPrefab, PromoWidgetContentPrefab,
            WalletChipsPrefab, RewardBadgePrefab)
};

/// Avatars need no settings so far.
class EventCoreSettingsAvatarsScriptable : public engine::Settings {
public:
    // Clears the message so that a string reused from an earlier check doesn't keep that check's
    // error. There is no field to test, so the answer is fixed.
    bool IsValid(std::string& error) const {
        error.clear();
        return true;
    }

    REFLECT(EventCoreSettingsAvatarsScriptable, (engine::Settings))
};

/// The framework doesn't start without the first three parts.
class EventCoreSettingsScriptable : public engine::Settings {
public:
    // This and the next two dereference their refs at once, so the parts must be set before anyone
    // calls them.
    EventCoreSettingsNetworkScriptable& Network() const { return *_network; }
    EventCoreSettingsSceneScriptable& Scene() const { return *_scene; }
    EventCoreSettingsUiScriptable& Ui() const { return *_ui; }
    /// May be none.
    EventCoreSettingsAvatarsScriptable* Avatars() const { return _avatars.get(); }

private:
    // Can reach the refs themselves and so test them for null, which a caller of Network(),
    // Scene() or Ui() can't do.
    friend struct EventsControllerInitializationManagers;

    engine::Ref<EventCoreSettingsNetworkScriptable> _network;
    engine::Ref<EventCoreSettingsSceneScriptable> _scene;
    engine::Ref<EventCoreSettingsUiScriptable> _ui;
    engine::Ref<EventCoreSettingsAvatarsScriptable> _avatars;

    REFLECT(EventCoreSettingsScriptable, (engine::Settings), _network, _scene, _ui, _avatars)
};

}  // namespace quillora::events
