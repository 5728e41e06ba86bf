// Meshes that are moved by bones, which already lead to the world.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 boneIndex;
layout(location = 4) in vec4 boneWeight;
layout(location = 5) in vec4 detail;

uniform mat4 toClip;
uniform mat4 bones[32];

out vec3 worldPosition, worldNormal;
out vec4 tint, extra;

void main()
{
    mat4 place = bones[int(boneIndex.x)] * boneWeight.x + bones[int(boneIndex.y)] * boneWeight.y
        + bones[int(boneIndex.z)] * boneWeight.z + bones[int(boneIndex.w)] * boneWeight.w;
    vec4 world = place * vec4(position, 1);
    worldPosition = world.xyz;
    worldNormal = normalize(mat3(place) * normal);
    tint = color;
    extra = detail;
    gl_Position = toClip * world;
}
