namespace Velquor.Practice.Builder;

/// <summary>Makes the effects with their textures, shapes and meshes. All of them take less time than one model.</summary>
internal sealed class EffectMaker(string folder) : IMaker
{
    public IEnumerable<Recipe> Recipes() =>
    [
        new("effects", () => new EffectFiles(KitLine.ReadFolder(folder)).Make())
        {
            Sources = [folder], Code = ["Practice/Builder/Kit", "Practice/Builder/Effects", "Practice/Builder/Pictures/Shapes.cs"],
        },
    ];
}
