#pragma once

#include "engine/objects/SceneObject.h"

// A component with a rectangle that two corner objects span, by their local positions.
class CornerBox : public Component {
	COMPONENT(CornerBox, Component)
public:
	Ref<SceneObject> leftBot, rightTop;

	float Left() const { return CornerSource().leftBot->LocalPosition().x; }
	float Bot() const { return CornerSource().leftBot->LocalPosition().y; }
	float Right() const { return CornerSource().rightTop->LocalPosition().x; }
	float Top() const { return CornerSource().rightTop->LocalPosition().y; }
	Vec2 LeftBot() const { return {Left(), Bot()}; }
	Vec2 LeftTop() const { return {Left(), Top()}; }
	Vec2 RightTop() const { return {Right(), Top()}; }
	Vec2 RightBot() const { return {Right(), Bot()}; }

protected:
	virtual const CornerBox& CornerSource() const { return *this; } // whose corner objects are used
};
