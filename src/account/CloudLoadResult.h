#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// How an attempt to read the copy in the cloud ended.
enum class CloudLoadResult : int32_t {
  DataLoadedSuccessfully = 0,
  DataNotFoundOrInvalid = 1,
  RestRequestFailed = 2,
  DataLoadedAndIsStale = 3,  // this device knows it already
  NotLoggedIn = 4,
  ContainerDoesNotExist = 10,  // nobody has written one yet
  StorageError = 11,
  UnknownError = 12,
};

constexpr auto NamesOf(CloudLoadResult) {
  using E = CloudLoadResult;
  return engine::Names<E>({{"DataLoadedSuccessfully", E::DataLoadedSuccessfully},
                           {"DataNotFoundOrInvalid", E::DataNotFoundOrInvalid},
                           {"RestRequestFailed", E::RestRequestFailed},
                           {"DataLoadedAndIsStale", E::DataLoadedAndIsStale},
                           {"NotLoggedIn", E::NotLoggedIn},
                           {"ContainerDoesNotExist", E::ContainerDoesNotExist},
                           {"StorageError", E::StorageError},
                           {"UnknownError", E::UnknownError}});
}

}  // namespace ZOR
