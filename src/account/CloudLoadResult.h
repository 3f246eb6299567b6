#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The result of reading the saved game from the cloud.
enum class CloudLoadResult : int32_t {
  DataLoadedSuccessfully = 0,
  DataNotFoundOrInvalid = 1,
  RestRequestFailed = 2,
  DataLoadedAndIsStale = 3,  // the device already has this version
  NotLoggedIn = 4,
  ContainerDoesNotExist = 10,  // the cloud has no saved game yet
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
