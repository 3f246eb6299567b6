#pragma once

#include <cstdint>
#include <string>

namespace ZOR {

enum class ZORParameterType : int32_t { HttpHeader, UploadData, QueryString };

// A header, a query parameter or the upload data of a request. The name of upload data is its content type, such as
// "application/json".
struct ZAVRESTParameter {
  std::string name;
  std::string value;
  ZORParameterType type;
};

}  // namespace ZOR
