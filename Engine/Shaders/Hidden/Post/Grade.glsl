// Bloom, vignette, colours and the tone curve in one pass.
#property _BloomMap texture
#property _Bloom float 0
#property _Vignette vector 0 1
#property _Red vector 1 0 0 0
#property _Green vector 0 1 0 0
#property _Blue vector 0 0 1 0
#keyword _BLOOM
#keyword _TONE

#stage picture
// Up to here the curve changes nothing; above it bends towards 1.
const float Shoulder = 0.8;

void main()
{
    vec3 color = textureLod(_BaseMap, uv, 0.0).rgb;
    color = any(isnan(color)) || any(isinf(color)) ? vec3(0.0) : color;
#ifdef _BLOOM
    color += textureLod(_BloomMap, corner, 0.0).rgb * _Bloom;
#endif
    vec2 away = (corner - 0.5) * _Vignette.x;
    vec4 dimmed = vec4(color * max(1.0 - dot(away, away) * _Vignette.y, 0.0), 1.0);
    color = vec3(dot(dimmed, _Red), dot(dimmed, _Green), dot(dimmed, _Blue));
#ifdef _TONE
    vec3 above = max(color - Shoulder, 0.0);
    color = min(color, Shoulder) + above * (1.0 - Shoulder) / (above + 1.0 - Shoulder);
#endif
    Output = vec4(color, 1.0);
}
