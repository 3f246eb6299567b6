#include "foundation/ZORTimeVals.h"
