#include "gamelogic/ZORMoveData.h"

#include <gtest/gtest.h>

namespace ZOR {
namespace {

TEST(ZORMoveData, TravelsInItsShortForm) {
  const std::vector<ZORMoveData> moves{{3, 12, 1, -1, true, 3.456f}, {0, 0, 0, 1, false, 12.5f}};
  const std::string json = ZORMiniMoveData::ConvertListToJson(ZORMoveData::ToMiniMoveData(moves));
  EXPECT_EQ(json, R"([{"f":3,"o":12,"c":1,"t":-1,"u":116,"s":"3.46"},{"f":0,"o":0,"c":0,"t":1,"u":102,"s":"12.50"}])");
  std::vector<ZORMoveData> back = ZORMoveData::FromMiniMoveData(ZORMiniMoveData::ConvertJsonToList(json));
  EXPECT_FLOAT_EQ(back[0].gameplayTimestamp, 3.46f);
  back[0].gameplayTimestamp = 3.456f;
  EXPECT_EQ(back, moves);
  EXPECT_EQ(ZORMiniMoveData::ConvertListToJson({}), "[]");
  EXPECT_TRUE(ZORMiniMoveData::ConvertJsonToList("{").empty());
}

}  // namespace
}  // namespace ZOR
