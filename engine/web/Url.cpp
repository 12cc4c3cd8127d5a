/*
 * Takes addresses apart and puts them in one form through libcurl's URL API. A Url parses the text
 * and lowers its host when it is made; the functions then read the parts they need from it.
 */
#include "engine/web/Url.h"

#include <curl/curl.h>

#include <memory>

#include "engine/text/Strings.h"

namespace engine {

namespace {

class Url {
public:
    explicit Url(const std::string& text) : url_(curl_url()) {
        curl_url_set(url_.get(), CURLUPART_URL, text.c_str(), CURLU_URLENCODE | CURLU_ALLOW_SPACE);
        if (std::string host = Part(CURLUPART_HOST); !host.empty())
            curl_url_set(url_.get(), CURLUPART_HOST, ToLower(host).c_str(), 0);
    }
    std::string Part(CURLUPart part, unsigned flags = 0) const {
        char* text = nullptr;
        curl_url_get(url_.get(), part, &text, flags);
        // libcurl leaves the pointer null when the part is absent or the text didn't parse, so
        // both give an empty string.
        std::string result = text ? text : "";
        curl_free(text);
        return result;
    }

private:
    struct Closer {
        void operator()(CURLU* url) const { curl_url_cleanup(url); }
    };
    std::unique_ptr<CURLU, Closer> url_;
};

}

std::string NormalUrl(const std::string& text) { return Url(text).Part(CURLUPART_URL); }

std::string ServerOf(const std::string& url) {
    UrlParts parts = SplitUrl(url);
    return parts.scheme + "://" + parts.host + ":" + parts.port;
}

UrlParts SplitUrl(const std::string& text) {
    Url url(text);
    if (url.Part(CURLUPART_SCHEME).empty()) return {};
    std::string query = url.Part(CURLUPART_QUERY);
    // With CURLU_DEFAULT_PORT an https address that names no port gives 443.
    return {url.Part(CURLUPART_SCHEME), url.Part(CURLUPART_HOST), url.Part(CURLUPART_PORT, CURLU_DEFAULT_PORT),
            url.Part(CURLUPART_PATH) + (query.empty() ? "" : "?" + query)};
}

}
