#pragma once

#include <memory>

#include "engine/base/Ref.h"
#include "engine/base/Reflect.h"

namespace quillora::app {

/// Base of the holder of a feature's controller and facade. A feature without a configuration is never built.
template <class TController, class TConfig, class TFacade, class TDependencies>
class FeatureWrapperBase {
public:
    explicit FeatureWrapperBase(engine::Ref<TConfig> config) : _featureConfig(std::move(config)) {}
    virtual ~FeatureWrapperBase() = default;

    /// Only the first call counts.
    void Init(const TDependencies& dependencies) {
        if (std::exchange(_isInited, true) || !_featureConfig) return;
        _controller = CreateController(dependencies);
        OnInitStart(dependencies);
        _facade = CreateFacade(dependencies);
        OnInitFinish(dependencies);
    }

    const engine::Ref<TConfig>& FeatureConfig() const { return _featureConfig; }
    TController* Controller() const { return _controller.get(); }
    TFacade* Facade() const { return _facade.get(); }
    static std::string LogTag() { return engine::typeOf<TController>().shortName(); }

protected:
    // In the order in which they are called.
    virtual std::shared_ptr<TController> CreateController(const TDependencies& dependencies) = 0;
    virtual void OnInitStart(const TDependencies&) {}
    virtual std::shared_ptr<TFacade> CreateFacade(const TDependencies& dependencies) = 0;
    virtual void OnInitFinish(const TDependencies&) {}

private:
    engine::Ref<TConfig> _featureConfig;
    std::shared_ptr<TController> _controller;
    std::shared_ptr<TFacade> _facade;
    bool _isInited = false;
};

}  // namespace quillora::app
