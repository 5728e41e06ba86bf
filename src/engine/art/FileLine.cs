using System.Xml;
using System.Xml.Linq;

namespace engine;

/// <summary>A line of a content file, so that every message about content can say where to look.</summary>
public readonly record struct FileLine(string file, int line)
{
    public static FileLine of(string file, XElement element) => new(file, element is IXmlLineInfo info ? info.LineNumber : 0);

    public ContentException error(string message) => new($"{this}: {message}");

    /// <summary>Runs a piece of reading, whose errors then name this line.</summary>
    public T tell<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (FormatException e) when (e is not ContentException)
        {
            throw error(e.Message);
        }
    }

    /// <summary>Notes an error and goes on, so that one wrong line costs only what it defines.</summary>
    public void attempt(List<string> mistakes, Action read)
    {
        try
        {
            read();
        }
        catch (FormatException e)
        {
            mistakes.Add(e is ContentException ? e.Message : error(e.Message).Message);
        }
    }

    public override string ToString() => $"{file}({line})";

    /// <summary>Reads an XML text whose elements know their lines.</summary>
    public static XElement parse(string file, string text)
    {
        try
        {
            return XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException e)
        {
            throw new FileLine(file, e.LineNumber).error(e.Message);
        }
    }
}

/// <summary>A mistake in a content file. The message names file and line.</summary>
public sealed class ContentException(string message) : FormatException(message);
