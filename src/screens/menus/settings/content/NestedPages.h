#pragma once

#include <map>
#include <memory>

#include "engine/assets/Template.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "screens/menus/settings/content/ContentControllerBase.h"
#include "ui/framework/banners/AbstractWindowContent.h"
#include "ui/kit/BackKeyOverride.h"

namespace quillora::menus {

class ContainerWindowContent;

enum class MeWindowNestedContentType { None, AboutGame, SelectLanguage, Settings, Awards };
ENUM_NAMES(MeWindowNestedContentType, None, AboutGame, SelectLanguage, Settings, Awards)

/// The templates of the pages that the profile window shows.
class MeNestedContentPrefabsSettings : public engine::Settings {
public:
    struct ElementWindow {
        MeWindowNestedContentType ContentType = MeWindowNestedContentType::None;
        engine::LazyRef<engine::Template> WindowPrefab;

        REFLECT(MeNestedContentPrefabsSettings::ElementWindow, (), ContentType, WindowPrefab)
    };
    std::vector<ElementWindow> PhonePrefabs;
    std::vector<ElementWindow> TabletPrefabs;  ///< where a tablet has another one

    /// Without loading it.
    bool HasPrefab(MeWindowNestedContentType type) const;
    /// None when there is no such page.
    engine::Template* GetPrefab(MeWindowNestedContentType type) const;

    REFLECT(MeNestedContentPrefabsSettings, (engine::Settings), PhonePrefabs, TabletPrefabs)
};

/// A page that can slide over a `ContainerWindowContent`. There it has a header and takes the back key; as the body of
/// a window it has no owner and does neither.
class AbstractSubContent : public ui::AbstractWindowContent {
public:
    bool IsOwner() const { return static_cast<bool>(_owner); }
    void SetOwner(ContainerWindowContent* owner);
    virtual void Show(bool playAnimation);
    virtual void Hide(bool playAnimation);

    void OnInit(const std::any&) override {}
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void ShowLogic() override;
    void HideLogic() override;

protected:
    /// It ends with its owner, whose child it is.
    void onDestroyed() override { _backKey.Release(); }

private:
    engine::Sequence Slide(bool isComing);

    engine::Ref<engine::Button> _backButton;
    engine::Ref<engine::RectTransform> _rootRectTransform;
    engine::Ref<engine::CanvasGroup> _backgroundShadow;
    engine::Ref<engine::Object> _headerObject;  ///< may be missing

    engine::Ref<ContainerWindowContent> _owner;
    kit::BackKeyOverride _backKey;
    engine::Animation _sequence{this};

    REFLECT(AbstractSubContent, (ui::AbstractWindowContent), _backButton, _rootRectTransform, _backgroundShadow,
            _headerObject)
};

class SubContentController : public ContentControllerBase<AbstractSubContent> {
public:
    using ContentControllerBase::ContentControllerBase;

    void Subscribe() { Content().OnSubscribe(); }
    void Unsubscribe() { Content().OnUnsubscribe(); }
    /// Neither does anything a second time.
    void Show(bool playAnimation);
    void Hide(bool playAnimation);
};

/// A page over which others can be pushed. Only the one on top has the input.
class ContainerWindowContent : public ui::AbstractWindowContent {
public:
    using Controller = std::shared_ptr<SubContentController>;

    const engine::Ref<MeNestedContentPrefabsSettings>& NestedContentPrefabsSettings() const {
        return _nestedContentPrefabsSettings;
    }

    /// Each page is made once. None when the type has no template, or that is no such page.
    AbstractSubContent* GetOrCrateSubContent(MeWindowNestedContentType type);
    /// Pushes the page with a new controller, which its `OnInit` gets as a `Controller`. None, and nothing happens,
    /// when it is no `T`.
    template <class T>
    T* OpenSubContent(MeWindowNestedContentType type, const std::function<Controller(T&)>& makeController) {
        auto* page = dynamic_cast<T*>(GetOrCrateSubContent(type));
        if (!page || !makeController) return nullptr;
        Push(makeController(*page));
        return page;
    }
    void CloseTopSubContent();

    /// Takes all pushed pages away at once.
    void HideLogic() override;

protected:
    virtual void OnSubContentClosing(SubContentController& controller) = 0;

private:
    void Push(const Controller& controller);

    engine::Ref<MeNestedContentPrefabsSettings> _nestedContentPrefabsSettings;
    std::map<MeWindowNestedContentType, engine::Ref<AbstractSubContent>> _subContents;
    std::vector<Controller> _activeControllers;  ///< the one on top last

    REFLECT(ContainerWindowContent, (ui::AbstractWindowContent), _nestedContentPrefabsSettings)
};

}  // namespace quillora::menus
