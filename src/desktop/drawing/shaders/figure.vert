// Meshes that are moved by bones, which already lead to the world.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 boneIndex;
layout(location = 4) in vec4 boneWeight;
layout(location = 5) in vec4 detail;

uniform mat4 toClip;
uniform mat4 bones[32];
uniform vec3 eye;
uniform vec4 _Width = vec4(0);           // swells the mesh by a share of half the picture, wherever it stands
uniform vec4 _Ripple = vec4(0);          // waves over a reflection: how wide, their moment, and the height of the water

out vec3 worldPosition, worldNormal;
out vec4 tint, extra;

void main()
{
    mat4 place = bones[int(boneIndex.x)] * boneWeight.x + bones[int(boneIndex.y)] * boneWeight.y;
    vec4 world = place * vec4(position, 1);
    worldNormal = normalize(mat3(place) * normal);
    float zoom = length(vec3(toClip[0][1], toClip[1][1], toClip[2][1]));
    world.xyz += worldNormal * _Width.x * distance(eye, world.xyz) / zoom;
    world.x += sin(world.y * 11.0 + _Ripple.y) * _Ripple.x * clamp(_Ripple.z - world.y, 0.0, 1.0);
    worldPosition = world.xyz;
    tint = color;
    extra = detail;
    gl_Position = toClip * world;
}
