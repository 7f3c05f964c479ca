#pragma once

#include <any>
#include <functional>
#include <vector>

#include "engine/assets/Template.h"
#include "engine/text/Label.h"

namespace quillora::modules {

struct PageText {
    std::string Text;  ///< shaped
    bool FixLinesOrder = false;
};

/// A page with a text, if it has one, and whatever else its template shows. Pages that fill themselves from data derive
/// from it.
class SliderPage : public engine::Component {
public:
    virtual const std::string& LocalizationKey() const { return _localizationKey; }
    /// Of the live event that the page tells of, if any.
    std::uint32_t EventId() const { return _eventId; }
    virtual void SetEventId(std::uint32_t eventId) { _eventId = eventId; }

    void SetText(PageText text);
    /// Once, when it has its width and its text. The data may be empty.
    virtual float ShowAndGetHeight(const std::any& specificData) { return TextHeight() + _additionalHeight; }

protected:
    float TextHeight() const { return _description ? _description->preferredSize().y : 0; }

private:
    std::string _localizationKey;
    engine::Ref<engine::Label> _description;
    float _additionalHeight = 0;  ///< of all but the text
    std::uint32_t _eventId = 0;

    REFLECT(SliderPage, (engine::Component), _localizationKey, _description, _additionalHeight)
};

/// What a slider shows.
struct SliderContent {
    std::vector<engine::TemplateOf<SliderPage>> Pages;
    std::function<PageText(const std::string& key)> Translation;
    std::uint32_t EventId = 0;
    std::vector<std::any> SpecificObjects;  ///< by page; there may be fewer
};

/// Lays pages side by side in a row.
class PageSlider : public engine::Component {
public:
    /// In place of those before. Answers the height of the tallest.
    float ShowPages(const SliderContent& content, float pageWidth);
    void ClearPages();

    int PagesCount() const { return static_cast<int>(_pages.size()); }
    float PageWidth() const { return _pageWidth; }
    engine::RectTransform& Row() const { return *_slidesParent; }

private:
    SliderPage& AddPage(const engine::TemplateOf<SliderPage>& prefab);

    engine::Ref<engine::RectTransform> _slidesParent;  ///< anchored to the left edge, over the whole height
    std::vector<engine::Ref<SliderPage>> _pages;
    float _pageWidth = 0;

    REFLECT(PageSlider, (engine::Component), _slidesParent)
};

}  // namespace quillora::modules
