/*
 * Puts off making a feature until the services it needs exist, then offers it through a context of
 * its own. A derived constructor lists the needed types, OnInitialize hands them to a resolver and
 * reports ready without waiting, and the resolver's callback leads to Offer. That creates and
 * initializes the implementation and registers this object globally, after which lookups for the
 * feature's type reach it.
 */
#pragma once

#include "core/di/ProjectContext.h"

namespace quillora::app {

/// Base of a service that brings a feature. The service is ready at once. The feature is made when those named with
/// `FeatureDependsOn` are ready, and from then on everybody finds it as `TFeature`.
template <class TConfig, class TFeature>
class FeatureInitializerBase : public core::VInitializeBase, public core::IContext {
public:
    explicit FeatureInitializerBase(TConfig config) : FeatureConfig(std::move(config)) {}
    // The resolver's callback holds a bare pointer to this object, so it is stopped before
    // anything else goes. There is no resolver if OnInitialize never ran.
    ~FeatureInitializerBase() override {
        if (_dependencyResolver) _dependencyResolver->Stop();
        core::ProjectContext::UnregisterContext(*this);
    }

    // False until Offer has run, and still false afterwards if CreateImplementation returned null.
    virtual bool IsEnabled() const { return _implementation != nullptr; }

    engine::Event<core::IVInitialize&>& ObjectInitialized() override { return _objectInitialized; }
    engine::Event<core::Type>& TypeBound() override { return _typeBound; }
    // Names the type even while there is no implementation yet.
    std::vector<core::Type> GetBoundTypes() const override { return {&engine::typeOf<TFeature>()}; }
    core::Instance GetInstanceOfType(core::Type type) override {
        return type == &engine::typeOf<TFeature>() ? core::Instance(_implementation) : core::Instance();
    }
    bool TryGetInstanceOfType(core::Type type, core::Instance& found) override {
        found = GetInstanceOfType(type);
        return static_cast<bool>(found);
    }

    const TConfig FeatureConfig;
    const bool IsFeatureConfig = true;

protected:
    /// In the constructor.
    template <class... Services>
    void FeatureDependsOn() {
        (_featureDependencies.push_back(&engine::typeOf<Services>()), ...);
    }
    // May return null: InitializeImplementation is then skipped, but the context is registered all
    // the same.
    virtual std::shared_ptr<TFeature> CreateImplementation() = 0;
    virtual void InitializeImplementation(TFeature&) {}

    void OnInitialize() override {
        _dependencyResolver =
            core::DependencyResolver::Create(engine::typeOf<TFeature>().shortName(), [this](const auto&) { Offer(); });
        // The list is read once, here; types added to it later are not waited for.
        for (const core::Type type : _featureDependencies) _dependencyResolver->AddDependency(type);
        // Starts only with the full list, so that it can't finish after the first few types.
        _dependencyResolver->Start();
        SetInitialized();
    }

private:
    void Offer() {
        _implementation = CreateImplementation();
        if (_implementation) InitializeImplementation(*_implementation);
        // Last, so that nobody finds the feature through this context before
        // InitializeImplementation has returned.
        core::ProjectContext::GetGlobalContext().RegisterContext(*this);
    }

    std::vector<core::Type> _featureDependencies;
    std::shared_ptr<core::DependencyResolver> _dependencyResolver;
    std::shared_ptr<TFeature> _implementation;
    engine::Event<core::IVInitialize&> _objectInitialized;
    engine::Event<core::Type> _typeBound;
};

}  // namespace quillora::app
