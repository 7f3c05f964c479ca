// A feature that arrives when the service that it needs is there, and a spinner while it waits.

#include "app/features/FeatureInitializerBase.h"
#include "core/extensions/Delays.h"
#include "engine/base/Registration.h"
#include "engine/object/RefReader.h"
#include "engine/text/Label.h"

namespace gallery {

using namespace quillora;

// Shows a feature held back by a missing service. The scene registers its own context, starts the
// initializer, and binds a Dictionary 1.5 seconds later; every frame it looks for WordOfTheDay and
// sets the spinner and label to match. Dictionary has no content, since its presence is what
// counts.
struct Dictionary : engine::Tracked {
    REFLECT(Dictionary, (engine::Tracked))
};

struct WordOfTheDay : engine::Tracked {
    std::string Word;

    REFLECT(WordOfTheDay, (engine::Tracked))
};

class WordOfTheDayInitializer : public app::FeatureInitializerBase<std::string, WordOfTheDay> {
public:
    // The dependency is declared on construction, so it is known before the scene calls
    // Initialize.
    WordOfTheDayInitializer() : FeatureInitializerBase("QUILL") { FeatureDependsOn<Dictionary>(); }

private:
    std::shared_ptr<WordOfTheDay> CreateImplementation() override { return std::make_shared<WordOfTheDay>(); }
    void InitializeImplementation(WordOfTheDay& feature) override { feature.Word = FeatureConfig; }
};

class FeatureScene : public engine::Component {
    void onCreated() override {
        core::ProjectContext::GetGlobalContext().RegisterContext(_services);
        _initializer.Initialize();
        extensions::InvokeAction(*this, [this] { _services.Bind(std::make_shared<Dictionary>()); }, 1.5f);
    }
    void onUpdate() override {
        // A fresh reference each frame: empty means still waiting, and the label relies on that.
        engine::Ref<WordOfTheDay> feature;
        _spinner->setActive(!core::ProjectContext::TryGetInstance(feature));
        _label->setText(feature ? "Word of the day: " + feature->Word : "The feature waits for its dictionary");
    }
    // The context is a member of this scene, so it must leave the global one before it is
    // destroyed.
    void onDestroyed() override { core::ProjectContext::UnregisterContext(_services); }

    engine::Ref<engine::Label> _label;
    engine::Ref<engine::Object> _spinner;
    core::ContextBase _services;
    WordOfTheDayInitializer _initializer;

    REFLECT(FeatureScene, (engine::Component), _label, _spinner)
};

const engine::Registered<FeatureScene> featureScene;

}  // namespace gallery
