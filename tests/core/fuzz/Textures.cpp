// Any bytes must give a texture or an error.
#include "core/pictures/PVRImage.h"
#include "engine/app/Application.h"

using quillora::core::PVRImage;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    // Decided once, on the first call: an application that a test has made is used, otherwise one
    // is made and kept for later runs.
    static const auto app = engine::Application::exists() ? nullptr : std::make_unique<engine::Application>();
    try {
        const PVRImage image({data, data + size});
        image.GetMetaData();
        image.LoadIntoTexture();
    } catch (const std::runtime_error&) {
    }
    return 0;
}
