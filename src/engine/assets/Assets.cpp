/*
 * Turns files into assets the first time a name is asked for and frees them when nobody refers to
 * them any more. A lookup goes from `find` through `load`, which picks a loader by the file's
 * ending or reads JSON, to `keep`, which stores the result under its name; after that it is found
 * without reading. Loading one asset may load others that it refers to, and `_loading` stops this
 * from going round in circles. Freeing treats all assets of one name as a unit. `Assets` puts
 * pinning, adopted sources and a delayed second sweep on top of this.
 */
#include "engine/assets/Assets.h"

#include "engine/app/Application.h"
#include "engine/assets/AssetScope.h"
#include "engine/assets/Template.h"
#include "engine/base/Value.h"
#include "engine/base/ValueType.h"
#include "engine/platform/Files.h"

namespace engine {

std::vector<std::filesystem::path> defaultAssetFolders() {
    return {SOURCE_ASSETS, BUILD_ASSETS};
}

namespace {

// A static inside a function, as loaders are registered by static initialisers of other source
// files, which may run before a global list here would exist.
std::vector<AssetSource::Loader>& loaders() {
    static std::vector<AssetSource::Loader> list;
    return list;
}

std::string withoutExtension(const std::string& file) {
    return file.substr(0, file.rfind('.'));
}

class Folders final : public AssetSource {
public:
    explicit Folders(std::vector<std::filesystem::path> folders) : _folders(std::move(folders)) {}

    std::vector<std::string> files() const override {
        if (!_names.empty()) return _names;
        for (const auto& folder : _folders) {
            // The length of the folder with its trailing slash: for "/a/assets" it is 10, so
            // "/a/assets/icons/hint.png" is listed as "icons/hint.png".
            const std::size_t start = (folder / "").native().size();
            // With an error code, a folder that doesn't exist is passed over as if it were empty
            // instead of throwing.
            std::error_code missing;
            for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missing))
                if (entry.is_regular_file()) _names.push_back(entry.path().native().substr(start));
        }
        // Sorting brings together a name that is in several folders, so that `unique` can drop the
        // repeats; `read` then takes the copy in the first folder.
        std::sort(_names.begin(), _names.end());
        _names.erase(std::unique(_names.begin(), _names.end()), _names.end());
        return _names;
    }

    std::optional<Bytes> read(const std::string& name) const override {
        for (const auto& folder : _folders)
            if (auto content = readFile(folder / name)) return content;
        return std::nullopt;
    }

private:
    std::vector<std::filesystem::path> _folders;
    mutable std::vector<std::string> _names;  // listed once: with the levels there are thousands
};

}  // namespace

bool AssetSource::registerLoader(Loader loader) {
    loaders().push_back(std::move(loader));
    return true;
}

AssetSource::AssetSource() = default;
AssetSource::~AssetSource() = default;

Asset* AssetSource::findLoaded(std::string_view name, const TypeInfo& wanted) const {
    // One name can hold several assets, as when "a.png" lies beside "a.json"; the wanted class
    // decides between them.
    for (auto [place, end] = _loaded.equal_range(name); place != end; ++place)
        if (typeOf(*place->second).is(wanted)) return place->second.get();
    return nullptr;
}

Asset* AssetSource::find(std::string_view name, const TypeInfo& wanted) {
    if (Asset* known = findLoaded(name, wanted)) return known;
    // `load` answers false for a name that is loaded already, so asking for a class it doesn't
    // have costs no second reading.
    return load(std::string(name)) ? findLoaded(name, wanted) : nullptr;
}

Asset* AssetSource::findFirst(const TypeInfo& wanted) {
    // Loads name after name until one fits, so a bad file earlier in the order throws even when a
    // later one would do.
    for (const std::string& file : files())
        if (Asset* found = find(withoutExtension(file), wanted)) return found;
    return nullptr;
}

Asset& AssetSource::resolve(std::string_view name, const TypeInfo& wanted) {
    Asset* found = find(name, wanted);
    if (!found) found = app().assets().find(name, wanted);
    if (!found) throw std::runtime_error(fmt::format("there is no {} \"{}\"", wanted.shortName(), name));
    return *found;
}

Asset& AssetSource::keep(const std::string& name, std::unique_ptr<Asset> asset) {
    asset->_name = name;
    // The map owns the asset through a pointer, so the reference stays good while more assets are
    // loaded, until this one is freed or taken.
    return *_loaded.emplace(name, std::move(asset))->second;
}

const std::multimap<std::string, std::string, std::less<>>& AssetSource::filesByName() const {
    if (!_filesByName) {
        _filesByName.emplace();
        for (const std::string& file : files()) _filesByName->emplace(withoutExtension(file), file);
    }
    return *_filesByName;
}

/// Loads all files of that name, unless they are loaded or being loaded; false when that brings nothing new.
bool AssetSource::load(const std::string& name) {
    // A name in `_loading` belongs to a call further up the stack. What it has kept so far can be
    // found, but its files aren't read again.
    if (_loaded.contains(name) || !_loading.insert(name).second) return false;
    std::string file;
    const auto fail = [&](const std::string& reason) {
        _loading.erase(name);
        _loaded.erase(name);
        return std::runtime_error(file + ":" + reason);
    };
    try {
        for (auto [place, end] = filesByName().equal_range(name); place != end; ++place) {
            file = place->second;
            const std::string extension = file.substr(name.size());
            const auto loader = std::find_if(loaders().begin(), loaders().end(),
                                             [&](const Loader& l) { return l.extension == extension; });
            // A file with an ending that nobody registered is no error; it just yields no asset.
            if (loader == loaders().end() && extension != ".json") continue;
            const auto bytes = read(file);
            if (!bytes) continue;
            if (extension == ".json")
                readJson(name, *bytes);
            else
                for (auto& asset : loader->load(*this, name, *bytes)) keep(name, std::move(asset));
        }
    } catch (const ValueError& error) {
        throw fail(fmt::format("{}: {}", error.line, error.what()));
    } catch (const std::exception& error) {
        throw fail(fmt::format(" {}", error.what()));
    }
    _loading.erase(name);
    return true;
}

void AssetSource::readJson(const std::string& name, std::span<const std::byte> file) {
    const Value value = Value::parse({reinterpret_cast<const char*>(file.data()), file.size()});
    const Value* typeName = value.find("type");
    // Each is kept before it is filled, as what it refers to may refer back to it.
    if (!typeName) {
        // Keeping also sets the name, which `fill` needs for its messages.
        static_cast<Template&>(keep(name, std::unique_ptr<Template>(new Template))).fill(value, *this);
        return;
    }
    const TypeInfo* type = findType(typeName->asString(), name);
    if (!type || !type->is<Settings>() || !type->canCreate())
        throw ValueError(typeName->line(), "there are no settings \"" + typeName->asString() + "\"");
    // Fields are read through the address of the whole object, while the `unique_ptr` holds its
    // `Settings` part.
    void* object = type->createRaw();
    auto& settings = static_cast<Settings&>(
        keep(name, std::unique_ptr<Settings>(static_cast<Settings*>(type->cast(object, typeOf<Settings>())))));
    AssetScope scope(*this);
    for (const auto& [member, part] : value.members())
        if (member != "type") readField(*type, object, member, part, scope);
    settings.onLoaded();
}

bool AssetSource::isUsedFromOutside(std::string_view name) const {
    const auto [first, end] = _loaded.equal_range(name);
    // References among assets of one name don't count as use. A picture whose only `Ref` is held
    // by its companion font has a count of 1 against 1 holder and is unused; another `Ref`
    // elsewhere makes it 2 against 1.
    return std::any_of(first, end, [&, first = first, end = end](const auto& entry) {
        const auto holds = [&](const auto& other) { return other.second->companion() == entry.second.get(); };
        return entry.second->refCount() > std::count_if(first, end, holds);
    });
}

std::size_t AssetSource::freeUnused() {
    std::size_t freed = 0;
    // Assets of one name come from the same files and go together. Freeing some may leave others unused.
    for (bool again = true; again;) {
        again = false;
        for (auto place = _loaded.begin(); place != _loaded.end();) {
            const auto end = _loaded.upper_bound(place->first);
            if (isUsedFromOutside(place->first)) {
                place = end;
                continue;
            }
            freed += std::distance(place, end);
            place = _loaded.erase(place, end);
            again = true;
        }
    }
    return freed;
}

AssetSource::Loaded AssetSource::takeLoaded() {
    Loaded all;
    // The source forgets what it gives away: the next `find` of such a name loads a new copy.
    for (auto& [name, asset] : _loaded) all.push_back(std::move(asset));
    _loaded.clear();
    return all;
}

Assets::Assets(const std::vector<std::filesystem::path>& folders) : _files(std::make_unique<Folders>(folders)) {}
Assets::~Assets() = default;

Asset* Assets::find(std::string_view name, const TypeInfo& type) {
    return _files->find(name, type);
}
Asset& Assets::get(std::string_view name, const TypeInfo& type) {
    if (Asset* found = find(name, type)) return *found;
    throw std::runtime_error(fmt::format("There is no {} \"{}\"", type.shortName(), name));
}

void Assets::adopt(AssetSource::Loaded assets) {
    for (auto& asset : assets) _adopted.push_back(std::move(asset));
}

void Assets::adopt(std::unique_ptr<AssetSource> source) {
    // What is unused must go first, as `isInUse` is true while anything is loaded. A `Ref` to the
    // source itself also keeps it, such as that of a `LazyRef`, which may load from it later.
    source->freeUnused();
    if (source->isInUse()) _adoptedSources.push_back(std::move(source));
}

Asset* Assets::pin(Asset* asset) {
    // The `Ref` in the map counts as a use, so sweeps pass the asset by; pinning it again changes
    // nothing.
    if (asset) _pinned[asset] = asset;
    return asset;
}

std::size_t Assets::freeUnused() {
    // The end of this frame counts down to 1 and the end of the next to 0, which sweeps; another
    // call in between starts again at 2.
    _framesToSweep = 2;  // by then this frame's objects are freed, and one was drawn without them
    return sweep();
}

void Assets::endOfFrame() {
    if (_framesToSweep > 0 && --_framesToSweep == 0) sweep();
}

std::size_t Assets::sweep() {
    std::size_t freed = 0;
    // Adopted sources come first: their assets may hold the last `Ref` to one of the program's,
    // which `_files` can then free in the same sweep. The answer counts assets, not sources.
    for (const auto& source : _adoptedSources) freed += source->freeUnused();
    std::erase_if(_adoptedSources, [](const auto& source) { return !source->isInUse(); });
    freed += std::erase_if(_adopted, [](const auto& asset) { return asset->refCount() == 0; });
    return freed + _files->freeUnused();
}

}  // namespace engine
