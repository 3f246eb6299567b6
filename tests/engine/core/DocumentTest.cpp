#include <gtest/gtest.h>

#include <ctime>

#include "engine/core/Json.h"
#include "engine/core/Xml.h"

namespace engine {
namespace {

TEST(Json, KeepsOrderAndKindsOfNumbers) {
  const std::string text = R"({"z":1,"a":1.0,"list":[null,true,"é\n"],"big":-9007199254740993,"none":{}})";
  Json json;
  ASSERT_TRUE(Json::Parse(text, json));
  EXPECT_EQ(json.ToText(), text);
  EXPECT_EQ(json["z"].AsWhole(), 1);
  EXPECT_EQ(json["a"].AsWhole(7), 7);  // the value is a fraction, not a whole number
  EXPECT_EQ(json["z"].AsNumber(), 1.0);
  EXPECT_EQ(json["list"][2].AsText(), "é\n");
  EXPECT_TRUE(json["list"][9]["gone"].isNull());

  json.Set("z", "last");
  json.Set("new", 2);
  EXPECT_TRUE(json.Remove("list"));
  EXPECT_EQ(json.ToText(), R"({"z":"last","a":1.0,"big":-9007199254740993,"none":{},"new":2})");
}

TEST(Json, ReadsManyNamesAtOnceAndKeepsTheLastOfEach) {
  constexpr int kNames = 100'000;
  std::string text = "{";
  for (int i = 0; i < 2 * kNames; ++i) text += "\"" + std::to_string(i % kNames) + "\":" + std::to_string(i) + ",";
  text.back() = '}';
  Json json;
  const std::clock_t start = std::clock();
  ASSERT_TRUE(Json::Parse(text, json));
  EXPECT_LT(std::clock() - start, 5 * CLOCKS_PER_SEC);
  ASSERT_EQ(json.size(), size_t{kNames});
  EXPECT_EQ(json.members()[7], Json::Member("7", kNames + 7));
}

TEST(Json, RefusesBrokenAndEndlesslyNestedTexts) {
  Json json = "kept";
  std::string error;
  for (const std::string& bad : {std::string(), std::string("{\"a\":}"), std::string("[1] 2"), std::string("{'a':1}"),
                                 std::string(100'000, '['), std::string("\"\xFF\"")}) {
    error.clear();
    EXPECT_FALSE(Json::Parse(bad, json, &error)) << bad.substr(0, 20);
    EXPECT_NE(error, "");
  }
  EXPECT_EQ(json, Json("kept"));
}

TEST(Xml, ReadsElementsAndOutlivesItsRoot) {
  Xml card;
  {
    Xml root;
    ASSERT_TRUE(
        Xml::Parse("<?xml version='1.0'?><l><!-- x --><card x='1' n='&lt;&#233;'>a<b>b</b><![CDATA[<c>]]></card>"
                   "<card/><other/></l>",
                   root));
    EXPECT_EQ(root.name(), "l");
    EXPECT_EQ(root.Children("card").size(), 2u);
    EXPECT_EQ(root.Children().size(), 3u);
    EXPECT_FALSE(root.Child("gone").Child("deeper"));
    card = root.Child("card");
  }
  EXPECT_EQ(card.Attribute("n"), "<é");
  EXPECT_EQ(card.Attribute("N", "none"), "none");
  EXPECT_TRUE(card.Has("x"));
  EXPECT_EQ(card.text(), "ab<c>");
}

// If the reader converted the text, error messages would point to wrong places.
TEST(Xml, IsReadAsUtf8WhateverEncodingItNames) {
  Xml root;
  ASSERT_TRUE(Xml::Parse("<?xml version='1.0' encoding='latin1'?><l>é</l>", root));
  EXPECT_EQ(root.text(), "é");
}

TEST(Xml, ExpandsNoEntitiesAndReadsNoFiles) {
  Xml root;
  ASSERT_TRUE(
      Xml::Parse("<!DOCTYPE l [<!ENTITY a 'aaaaaaaaaa'><!ENTITY b '&a;&a;&a;'><!ENTITY f SYSTEM 'file:///etc/passwd'>]>"
                 "<l>&b;&f;</l>",
                 root));
  EXPECT_EQ(root.text(), "&b;&f;");
  std::string error;
  EXPECT_FALSE(Xml::Parse("<l><m></l>", root, &error));
  EXPECT_NE(error, "");
  EXPECT_FALSE(Xml::Parse("", root, &error));
}

}  // namespace
}  // namespace engine
