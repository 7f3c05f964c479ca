#pragma once

// Requests and answers whose bodies are records.

#include "services/Content.h"
#include "storage/record/GeneratedContainer.h"

namespace services {

/// Throws when the body is no such record.
template <class Record>
Record recordOf(const HttpRequest& request) {
    using Container = quillora::storage::GeneratedContainer<Record>;
    return Container::DeserializeContainer(std::as_bytes(std::span(request.body))).value();
}

template <class Record>
HttpAnswer answerWith(const Record& record) {
    const auto bytes = quillora::storage::GeneratedContainer<Record>::SerializeContainer(record);
    return {.body{reinterpret_cast<const char*>(bytes.data()), bytes.size()}};
}

/// With its tag; only "not modified" when the client has sent that tag.
template <class Record>
HttpAnswer answerUnlessKnown(const HttpRequest& request, const Record& record) {
    HttpAnswer answer = answerWith(record);
    const std::string tag = Content::tagOf(answer.body);
    if (request.header("If-None-Match") == tag) answer = {.status = 304};
    answer.headers = {{"X-Nimbo-ETag", tag}};
    return answer;
}

}  // namespace services
