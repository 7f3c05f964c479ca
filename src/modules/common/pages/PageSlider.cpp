#include "modules/common/pages/PageSlider.h"

#include "engine/object/RectTransform.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::modules {

void SliderPage::SetText(PageText text) {
    if (!_description) return;
    (text.FixLinesOrder ? widgets::ShowLines : widgets::ShowText)(*_description, std::move(text.Text));
}

float PageSlider::ShowPages(const SliderContent& content, float pageWidth) {
    ClearPages();
    _pageWidth = pageWidth;
    _slidesParent->setSizeDelta({pageWidth * static_cast<float>(content.Pages.size()), 0});
    float height = 0;
    for (std::size_t index = 0; index < content.Pages.size(); ++index) {
        SliderPage& page = AddPage(content.Pages[index]);
        page.SetEventId(content.EventId);
        page.SetText(content.Translation(page.LocalizationKey()));
        const bool hasData = index < content.SpecificObjects.size();
        height = std::max(height, page.ShowAndGetHeight(hasData ? content.SpecificObjects[index] : std::any()));
    }
    return height;
}

SliderPage& PageSlider::AddPage(const engine::TemplateOf<SliderPage>& prefab) {
    SliderPage& page = prefab.instantiate(&_slidesParent->object());
    engine::RectTransform& place = page.rect();
    place.setAnchors({0, 0}, {0, 1});
    place.setPivot({0, 0.5f});
    place.setSizeDelta({_pageWidth, 0});
    place.setAnchoredPosition({_pageWidth * static_cast<float>(_pages.size()), 0});
    _pages.emplace_back(&page);
    return page;
}

void PageSlider::ClearPages() {
    for (const auto& page : std::exchange(_pages, {}))
        if (page) page->object().destroy();
}

}  // namespace quillora::modules
