#pragma once

#include <exception>
#include <string>

#include "engine/core/Callback.h"

namespace engine {

// Each exception that LogException or Guard has logged, with where it was caught, so that it can be reported. It may
// come from any thread.
CallbackList<const std::string&, const std::exception_ptr&>& LoggedExceptions();

}  // namespace engine
