#include "engine/render/Sprite.h"

#include "engine/base/Log.h"
#include "engine/objects/Field.h"
#include "engine/resources/Resources.h"
#include "engine/resources/TextFormat.h"

static bool ReadMark(Sprite& sprite, const TextMark& mark) {
	if (mark.field == "rect") return ReadNumbers(mark.value, &sprite.rect.x, 4, 4);
	if (mark.field == "border") return ReadNumbers(mark.value, &sprite.border.x, 4, 4);
	if (mark.field != "texture") return false;
	sprite.texture = Load<Texture>(mark.value);
	return sprite.texture != nullptr || Resources::IsDamaged(typeid(Texture), mark.value);
}

static const AssetKind sprites(typeid(Sprite), "sprite", [](const std::string& file, std::string_view) -> Ref<Object> {
	const std::string text = Resources::ReadFile(file).value_or("");
	for (const TextLine& line : ParseText(file, text)) {
		if (line.kind != "sprite") continue;
		const Ref<Sprite> sprite = New<Sprite>(nullptr, Rect());
		for (const TextMark& mark : line.marks)
			if (!ReadMark(*sprite, mark))
				Log::Error(file + ':' + std::to_string(mark.number) +
						   ": expected texture=PATH, rect=x,y,w,h or border=left,bottom,right,top");
		return sprite;
	}
	Log::Error(file + ":1: expected a sprite");
	return nullptr;
});
