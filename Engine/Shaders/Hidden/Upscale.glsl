// Brings a picture to another size.
#stage picture
void main() { Output = vec4(textureLod(_BaseMap, uv, 0.0).rgb, 1.0); }
