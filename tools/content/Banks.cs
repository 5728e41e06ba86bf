namespace content;

/// <summary>Sounds and music: sounds/main.bank becomes the text "bank" of a bundle that bears the name of the file.</summary>
sealed class Banks : IContentKind
{
    public void pack(Pack into)
    {
        foreach (var (file, text) in into.files("sounds", "*.bank"))
        {
            into.add(Path.GetFileName(file), "text", "bank", text);
            if (Sounds.addBank(text, file) is { } mistake) into.error(new ContentException(mistake));
        }
    }
}
