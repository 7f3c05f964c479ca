// Any bytes must give a record or a SerializerError, and what was read must be written and read the same again.
#include <cstdlib>
#include <iostream>

#include "storage/SavedGame.h"
#include "storage/record/GeneratedContainer.h"

using namespace quillora;
using namespace quillora::storage;

namespace {

/// Holds itself, and every kind of member.
struct Tree {
    bool flag = false;
    float number = 0;
    std::optional<std::string> text;
    std::vector<std::byte> bytes;
    std::vector<std::vector<std::uint16_t>> lists;
    std::vector<Tree> children;
    Dictionary<std::string, Tree> named;
    std::shared_ptr<test::LastMove> part = std::make_shared<test::LastMove>();

    static constexpr auto record =
        describe(ContainerId{8}, ClassId{15}, "Tree", field<1>(&Tree::flag), field<2>(&Tree::number),
                 field<3>(&Tree::text), array<4>(&Tree::bytes), field<5>(&Tree::lists), field<6>(&Tree::children),
                 field<7>(&Tree::named), field<8>(&Tree::part));
};

template <Record R>
void read(std::span<const std::byte> bytes) {
    using Container = GeneratedContainer<R>;
    try {
        const Bytes written = Container::SerializeContainer(*Container::DeserializeContainer(bytes));
        if (Container::SerializeContainer(*Container::DeserializeContainer(written)) != written) std::abort();
    } catch (const SerializerError&) {
    }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const auto bytes = std::as_bytes(std::span(data, size));
    read<test::SavedGame>(bytes);
    read<Tree>(bytes);
    return 0;
}
