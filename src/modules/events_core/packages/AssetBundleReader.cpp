/*
 * Looks up assets in the bundle files of packages. Both lookups go through TryRead, which checks
 * that the file exists, gets the bundle from Open and turns a runtime error into a report and
 * false. Open remembers each bundle by its file and write time, so that it is loaded again only
 * when the file has changed or the bundle is gone.
 */
#include "modules/events_core/packages/AssetBundleReader.h"

#include "engine/app/Application.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Template.h"
#include "modules/events_core/analytics/EventsCoreAnalytics.h"
#include "modules/events_core/packages/PackagesUtils.h"

namespace quillora::events {

namespace {

engine::Asset* Find(engine::Bundle& bundle, const engine::TypeInfo& type, std::optional<std::string_view> name) {
    if (!name) return bundle.findFirst(type);
    if (!type.is<engine::Component>()) return bundle.find(*name, type);
    // A component is looked for through the template of that name, and the template is returned,
    // not the component.
    auto* found = static_cast<engine::Template*>(bundle.find(*name, engine::typeOf<engine::Template>()));
    return found && found->has(type) ? found : nullptr;
}

}  // namespace

template <class Read>
bool AssetBundleReader::TryRead(const Package& package, Read read) {
    const auto file = PackagesUtils::GetPackagePathSaveFull({package.Type, package.Id});
    if (std::error_code unknown; !std::filesystem::exists(file, unknown)) {
        // The file is gone, so what was remembered about it goes too.
        _opened.erase(file);
        return false;
    }
    try {
        read(Open(file));
        return true;
    } catch (const std::runtime_error& error) {
        EventsCoreAnalytics::GameHandledExceptionInternal(
            file.string(), ExceptionReason::read_exception,
            fmt::format("package_{}_{}_{}", package.EventId, package.Type, package.Id), error.what());
        return false;
    }
}

/// The application keeps it, and frees of its assets what nobody uses any more.
engine::Bundle& AssetBundleReader::Open(const std::filesystem::path& file) {
    // Throws if the file has vanished since the check; TryRead catches that.
    const auto written = std::filesystem::last_write_time(file);
    Opened& opened = _opened[file];
    if (opened.Bundle && opened.Written == written) return *opened.Bundle;
    // Loaded before the entry is changed: if this throws, a new entry stays empty and the next
    // call tries again.
    auto bundle = engine::Bundle::fromFile(file);
    // The reference is taken before the bundle is moved to the application, as the local pointer
    // is given up there.
    opened = {engine::Ref(bundle.get()), written};
    engine::app().assets().adopt(std::move(bundle));
    return *opened.Bundle;
}

bool AssetBundleReader::TryCheckResourcesExists(const Package& package, Dictionary<std::string, bool>& resources) {
    return TryRead(package, [&](const engine::Bundle& bundle) {
        // Reached only with an open bundle; otherwise the flags keep their old values.
        for (auto& [name, exists] : resources) exists = bundle.contains(name);
    });
}

engine::Ref<engine::Asset> AssetBundleReader::GetResource(const Package& package, const engine::TypeInfo& type,
                                                          std::optional<std::string_view> name) {
    engine::Ref<engine::Asset> asset;
    // The result isn't needed: a failed read and an asset that isn't found both leave the
    // reference empty.
    TryRead(package, [&](engine::Bundle& bundle) { asset = Find(bundle, type, name); });
    return asset;
}

}  // namespace quillora::events
