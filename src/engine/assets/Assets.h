#pragma once

#include <cstddef>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

class Value;
using Bytes = std::vector<std::byte>;

/// A set of files, each of which becomes one or more assets when one is first asked for. They are kept until they are
/// unloaded or nobody uses them any more.
class AssetSource : public Tracked {
public:
    using Loaded = std::vector<std::unique_ptr<Asset>>;
    /// How files with one ending become assets. Throws with the reason when the file is bad.
    struct Loader {
        std::string extension;  ///< ".png"
        Loaded (*load)(AssetSource& source, const std::string& name, std::span<const std::byte> file);
    };
    /// Called once for each ending, by a static initialiser beside the asset's class.
    static bool registerLoader(Loader loader);

    AssetSource();
    ~AssetSource() override;

    /// By its name without an ending and by its class or a base class; none when there is no such asset here. Throws an
    /// error that names the file when it is bad.
    Asset* find(std::string_view name, const TypeInfo& wanted);
    /// The first file's asset, in the order of names, that is of the wanted class.
    Asset* findFirst(const TypeInfo& wanted);
    /// The same as `find`, but looks among the program's own assets too; throws when there is none.
    Asset& resolve(std::string_view name, const TypeInfo& wanted);

    /// All file names with their endings, sorted.
    virtual std::vector<std::string> files() const = 0;
    virtual std::optional<Bytes> read(const std::string& file) const = 0;

    /// Whether a file of that name without its ending is here, loaded or not.
    bool contains(std::string_view name) const { return filesByName().contains(name); }

    /// Frees the assets that no `Ref` points to and answers how many there were.
    std::size_t freeUnused();
    /// Hands over everything that was loaded; whoever takes it keeps it alive.
    Loaded takeLoaded();
    bool isInUse() const { return !_loaded.empty() || refCount() > 0; }

private:
    Asset* findLoaded(std::string_view name, const TypeInfo& wanted) const;
    const std::multimap<std::string, std::string, std::less<>>& filesByName() const;
    bool isUsedFromOutside(std::string_view name) const;
    bool load(const std::string& name);
    void readJson(const std::string& name, std::span<const std::byte> file);
    Asset& keep(const std::string& name, std::unique_ptr<Asset> asset);

    std::multimap<std::string, std::unique_ptr<Asset>, std::less<>> _loaded;
    std::set<std::string> _loading;
    mutable std::optional<std::multimap<std::string, std::string, std::less<>>>
        _filesByName;  // listed when first needed
};

/// The program's own assets: `get<Sprite>("icons/hint")`, `get<Template>("controls/round_button")`.
class Assets {
public:
    explicit Assets(const std::vector<std::filesystem::path>& folders);
    ~Assets();

    /// Throws, naming the asset and the type, when there is none. What these two hand out is good for as long as the
    /// application lives; a `LazyRef` holds an asset that may go again.
    template <class T>
    T& get(std::string_view name) {
        return dynamic_cast<T&>(*pin(&get(name, typeOf<T>())));
    }
    template <class T>
    T* find(std::string_view name) {
        return dynamic_cast<T*>(pin(find(name, typeOf<T>())));
    }
    /// For those who put the answer into a `Ref`: without one it goes with the next `freeUnused`.
    Asset& get(std::string_view name, const TypeInfo& type);
    Asset* find(std::string_view name, const TypeInfo& type);

    /// Keeps assets that have no source, until nobody uses them.
    void adopt(AssetSource::Loaded assets);
    /// Unloads the source, such as a bundle, but for what is in use: that stays until nobody uses it any more.
    void adopt(std::unique_ptr<AssetSource> source);
    /// Frees every asset that no `Ref` points to, and a frame later what only objects held that are destroyed by now.
    std::size_t freeUnused();
    AssetSource& files() { return *_files; }

    /// For the engine.
    void endOfFrame();

private:
    Asset* pin(Asset* asset);
    std::size_t sweep();

    std::map<const Asset*, Ref<Asset>> _pinned;
    int _framesToSweep = 0;
    std::unique_ptr<AssetSource> _files;
    AssetSource::Loaded _adopted;
    std::vector<std::unique_ptr<AssetSource>> _adoptedSources;
};

}  // namespace engine
