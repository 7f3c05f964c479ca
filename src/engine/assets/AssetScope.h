#pragma once

#include "engine/assets/Assets.h"
#include "engine/base/ValueType.h"

namespace engine {

/// Finds what a data file refers to among the assets that came with it and the program's own.
class AssetScope : public ReadScope {
public:
    explicit AssetScope(AssetSource& source) : _source(source) {}

    Asset& asset(const Value& name, const TypeInfo& wanted) override {
        try {
            return _source.resolve(name.asString(), wanted);
        } catch (const ValueError&) {
            throw;
        } catch (const std::exception& error) {
            throw ValueError(name.line(), error.what());
        }
    }
    AssetSource& source() override { return _source; }
    Object& object(const Value& path) override {
        throw ValueError(path.line(), "only a component's field can refer to an object of the tree");
    }

private:
    AssetSource& _source;
};

}  // namespace engine
