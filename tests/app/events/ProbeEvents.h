/*
 * Fetches the packages of a "probe" event and checks that each can be read. The registered factory
 * creates a Type, whose SetEvents() keeps one Event for each configured id. An Event picks its
 * packages from the saved selection and the configuration, sets up a validator for each kind and
 * starts the download. A validator that can't read its package raises Fail, which has the package
 * downloaded again. The selections and the latest Type are static, so they are shared by the whole
 * program and outlive a single controller.
 */
#pragma once

// An event type that does nothing but get its packages, for the event in probe/.

#include "app/modules/events/EventTypeFactory.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Registration.h"
#include "engine/draw/Image.h"
#include "localization/texts/LocalizationFiles.h"
#include "modules/events_core/EventsController.h"
#include "modules/events_core/packages/CommonEventPackagesController.h"
#include "modules/events_core/packages/CommonEventPackagesInitialSelector.h"
#include "modules/events_core/packages/SubControllerPackages.h"
#include "modules/events_core/types/EventTypeControllerBase.h"

namespace probe {

using namespace quillora;
using namespace quillora::events;
using Selection = CommonEventPackagesInitialSelector::Selection;

// One flag answers both questions, so a package that couldn't be read counts as not validated and
// not merely as invalid. Validate() can be called again and replaces the earlier result.
struct Validator : ICommonEventPackageValidator {
    bool IsPackageValidated() const override { return isValid; }
    bool IsPackageValid() const override { return isValid; }
    void Validate() override {
        isValid = canRead();
        if (!isValid) Fail.raise();
    }

    // Must be set before Validate() runs, since calling an empty std::function throws.
    // Event::Check() sets it right after creating the validator.
    std::function<bool()> canRead;
    bool isValid = false;
};

// Keeps references to its selection and to the packages, so both must outlive it. The selection
// lives in Type::saved, where map entries stay in place when others are added.
class Event : public CommonEventPackagesController {
public:
    Event(const MasterConfigEvent& config, Selection& saved, SubControllerPackages& packages)
        : id(config.Meta->EventId), _saved(saved), _packages(packages) {
        using enum EventPackageType;
        // The choice is made from the earlier selection and the configured packages, and is
        // written back to the same entry. A later Event with this id starts from it.
        saved =
            CommonEventPackagesInitialSelector::SelectPackages(saved.Current, saved.Update, config.Packages, packages);
        // Each check reads something real from its package, so a file that has arrived but can't
        // be used fails too. The four checks have to be in _checks before Initialize() receives
        // it.
        Check(Banner, [this] { return bool(asset<engine::Image>(Banner, "view")); });
        Check(Resources, [this] { return !edition().empty(); });
        Check(Localization, [this] { return bool(texts()); });
        Check(Levels, [this] { return !_packages.GetQlrResourceBytes(4, id, "catalogs/en_us").empty(); });
        Initialize(packages, std::make_shared<AnalyticsEventMeta>(*config.Meta, "probe", "1"), saved.Current,
                   saved.Update, _checks);
        // The download starts after Initialize() has been given the packages, the selection and
        // the checks that it works with.
        StartDownload();
        AllowValidations();
    }

    // Keeps as updates just those packages that aren't in use already. With A1 and B1 current and
    // A1 and B2 configured, B2 remains. If nothing is new, the list becomes empty.
    void UpdateConfig(const MasterConfigEvent& config) {
        _saved.Update = config.Packages;
        std::erase_if(_saved.Update, [&](auto& package) { return std::ranges::count(_saved.Current, package) > 0; });
        SetNewUpdates(_saved.Update);
    }

    // The return type is taken from GetBundleResource() itself. The zeros in it are never passed
    // anywhere, because decltype doesn't evaluate its operand.
    template <class T>
    decltype(std::declval<SubControllerPackages>().GetBundleResource<T>(0, 0, 0)) asset(EventPackageType type,
                                                                                        const char* name) const {
        return _packages.GetBundleResource<T>(static_cast<std::uint32_t>(type), id, id, name);
    }
    engine::Ref<localization::LocalizationTextFiles> texts() const {
        return asset<localization::LocalizationTextFiles>(EventPackageType::Localization, "Texts.asset");
    }
    // A missing asset gives an empty string, so the check of the resources fails for a missing
    // text as well as for an empty one.
    std::string edition() const {
        const auto text = asset<engine::TextAsset>(EventPackageType::Resources, "edition");
        return text ? std::string(text->text()) : "";
    }

    const std::uint32_t id;

private:
    void Check(EventPackageType type, std::function<bool()> canRead) {
        const auto validator = std::make_shared<Validator>();
        validator->canRead = std::move(canRead);
        // The file controller is looked up when a check fails, not here, because Check() runs in
        // the constructor before Initialize(). The lambda holds this, so the validator must not
        // raise Fail after the Event is gone.
        validator->Fail.subscribe([this, type] { GetPackageFileController(type)->ReDownloadBrokenPackage(true); });
        _checks[type] = validator;
    }

    Selection& _saved;
    SubControllerPackages& _packages;
    Validators _checks;
};

/// It shows nothing, and nobody plays its levels.
class IdleType : public EventTypeControllerBase,
                 public IEventTypeProviderBanner,
                 public IEventTypeProviderUi,
                 public IEventTypeProviderLevels,
                 public IEventTypeProviderEventsStates {
public:
    SubControllerPackages& packages() const { return *CoreInitializationData().Packages; }

private:
    std::string Version() const override { return "1"; }
    std::string ModuleDirectory() const override { return EventTypeName(); }
    std::vector<std::uint32_t> GetCachedEvents() override { return {}; }
    // The object is its own provider for banners, screens, levels and states, so the core's calls
    // come back to the methods below.
    IEventTypeProviderBanner& ProviderBanner() override { return *this; }
    IEventTypeProviderUi& ProviderUi() override { return *this; }
    IEventTypeProviderLevels& ProviderLevels() override { return *this; }
    IEventTypeProviderEventsStates& ProviderEventsStates() override { return *this; }

    std::vector<BannerRequestMeta> GetVisibleBanners() override { return {}; }
    std::string GetEventTitle(std::uint32_t) override { return {}; }
    std::optional<EventWinScreenData> GetWinScreenData(std::uint32_t) override { return {}; }
    std::optional<EventActionSheetData> GetActionSheetData(std::uint32_t) override { return {}; }
    bool TryShowPopup(std::function<void()>) override { return false; }
    bool OpenEventScreen(std::uint32_t, const std::string&, bool) override { return false; }
    // The one provider method here that does some work: it reads a level's bytes from the same
    // package number, 4, that the check of the levels reads.
    Bytes GetBytesFromLevelPack(std::uint32_t id, std::uint32_t hash) override {
        return packages().GetQlrResourceBytes(4, id, hash);
    }
    void EventLevelStarted(const EventPlayRequest&) override {}
    void EventLevelCompleted(const EventPlayRequest&, std::uint32_t, const Boosters&, const std::any&) override {}
    void EventLevelLose(const EventPlayRequest&, std::uint32_t, const Boosters&, const std::any&) override {}
    void EventLevelProgressChanged(const EventPlayRequest&, float) override {}
    bool IsLevelsValidated(std::uint32_t) override { return false; }
    std::vector<EventPlayInfo> GetEventsInfos() override { return {}; }
};

class Type final : public IdleType {
public:
    // Set by the constructor, so it points to the Type created last.
    static inline engine::Ref<Type> instance;
    /// In place of a save file.
    static inline std::map<std::uint32_t, Selection> saved;
    /// Those of the last configuration.
    std::map<std::uint32_t, std::shared_ptr<Event>> events;
    // Handed out unchanged by GetVisibleBanners(). It stays empty until someone fills it from
    // outside.
    std::vector<BannerRequestMeta> banners;

    Type() { instance = this; }

private:
    void SetEvents(const std::vector<MasterConfigEvent>& configs) override {
        // The old map is moved aside and events is filled anew. An id that is no longer configured
        // loses its Event, but its entry in saved stays for a return.
        auto before = std::exchange(events, {});
        for (const MasterConfigEvent& config : configs) {
            const std::uint32_t id = config.Meta->EventId;
            // For a new id before[id] adds a null pointer, which leads to a new Event. A known id
            // keeps its object and with it the downloads under way, and just gets the new
            // configuration.
            events[id] = before[id] ? before[id] : std::make_shared<Event>(config, saved[id], packages());
            events[id]->UpdateConfig(config);
        }
    }
    std::vector<BannerRequestMeta> GetVisibleBanners() override { return banners; }
    std::string EventTypeName() const override { return "probe"; }
    std::uint32_t EventTypeId() const override { return 900; }
};

struct ProbeFactory : app::EventTypeFactory {
    std::shared_ptr<IEventTypeController> Create(const EventsControllerInitializationManagers&,
                                                 storage::LocalStorage&) const override {
        return std::make_shared<Type>();
    }

    REFLECT(ProbeFactory, (app::EventTypeFactory))
};

// Being inline, it is one object for the whole program, however many source files include this
// header, so the factory is registered once.
inline const engine::Registered<ProbeFactory> factory;

}  // namespace probe
