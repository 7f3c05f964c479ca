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
    auto* found = static_cast<engine::Template*>(bundle.find(*name, engine::typeOf<engine::Template>()));
    return found && found->has(type) ? found : nullptr;
}

}  // namespace

template <class Read>
bool AssetBundleReader::TryRead(Read read) const {
    const auto file = PackagesUtils::GetPackagePathSaveFull({_packageType, _packageId});
    if (std::error_code unknown; !std::filesystem::exists(file, unknown)) return false;
    try {
        auto bundle = engine::Bundle::fromFile(file);
        read(*bundle);
        engine::app().assets().adopt(std::move(bundle));
        return true;
    } catch (const std::runtime_error& error) {
        EventsCoreAnalytics::GameHandledExceptionInternal(
            file.string(), ExceptionReason::read_exception,
            fmt::format("package_{}_{}_{}", _eventId, _packageType, _packageId), error.what());
        return false;
    }
}

bool AssetBundleReader::TryCheckResourcesExists(Dictionary<std::string, bool>& resources) const {
    return TryRead([&](engine::Bundle& bundle) {
        for (auto& [name, exists] : resources) exists = bundle.contains(name);
    });
}

engine::Ref<engine::Asset> AssetBundleReader::GetResource(const engine::TypeInfo& type,
                                                          std::optional<std::string_view> name) const {
    engine::Ref<engine::Asset> asset;
    TryRead([&](engine::Bundle& bundle) { asset = Find(bundle, type, name); });
    return asset;
}

}  // namespace quillora::events
