// The glow around bright things: what is brighter than the threshold, halved again and again, and mixed back from the smallest up.
#property _Threshold float 1
#property _Clamp float 2
#property _Scatter float 0.65

// The mean of four places on the diagonals, this many texels away along each axis.
vec3 Around(vec2 at, float texels)
{
    vec2 a = Viewport.zw * texels, b = vec2(a.x, -a.y);
    vec3 sum = textureLod(_BaseMap, at + a, 0.0).rgb + textureLod(_BaseMap, at - a, 0.0).rgb;
    return 0.25 * (sum + textureLod(_BaseMap, at + b, 0.0).rgb + textureLod(_BaseMap, at - b, 0.0).rgb);
}

#stage picture
void main()
{
    vec3 color = Around(uv, 1.0);
    color = any(isnan(color)) ? vec3(0.0) : clamp(color, 0.0, _Clamp);
    // It sets in softly, a little below the threshold.
    float peak = max(color.r, max(color.g, color.b)), knee = 0.25 * _Threshold + 1e-4;
    float soft = clamp(peak - _Threshold + knee, 0.0, 2.0 * knee);
    Output = vec4(color * max(peak - _Threshold, soft * soft / (4.0 * knee)) / max(peak, 1e-4), 1.0);
}

#stage picture
void main() { Output = vec4(Around(uv, 1.0), 1.0); }

#stage picture
#property _SrcBlend float 5
#property _DstBlend float 10
void main() { Output = vec4(Around(uv, 0.5), _Scatter); }
